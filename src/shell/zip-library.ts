import { configure } from "@zip.js/zip.js/lib/zip-core-native.js"

// The page's security policy allows workers only from files of their own.
configure({
  createWorker: () => new Worker(new URL("./zip-worker.ts", import.meta.url), { type: "module" }),
  maxWorkers: 4,
})

export { BlobReader, BlobWriter, ZipReader, ZipWriter } from "@zip.js/zip.js/lib/zip-core-native.js"
