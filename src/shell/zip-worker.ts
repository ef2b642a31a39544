import "@zip.js/zip.js/dist/zip-web-worker-native.js"
