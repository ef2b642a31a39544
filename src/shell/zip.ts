/** One file inside a zip. Its bytes are read when they are asked for. */
export interface ZipMember {
  path: string
  size: number
  blob(type?: string): Promise<Blob>
  text(): Promise<string>
}

// loaded with the first zip, so that opening the app doesn't wait for it
const library = () => import("./zip-library.ts")

/** The members of a zip in their order, without its folders. Fails when the file is no readable zip. */
export async function openZip(file: Blob): Promise<ZipMember[]> {
  const { BlobReader, BlobWriter, ZipReader } = await library()
  const entries = await new ZipReader(new BlobReader(file)).getEntries()
  return entries.flatMap(entry => {
    if (entry.directory) return []
    const blob = (type = "") => entry.getData(new BlobWriter(type))
    return [
      {
        path: entry.filename,
        size: entry.uncompressedSize,
        blob,
        text: async () => (await blob()).text(),
      },
    ]
  })
}

export interface NewMember {
  path: string
  data: Blob | string
  /** Texts are worth packing; pictures, sound and films are packed already. */
  pack?: boolean
}

/** Writes a zip, one member after the other. */
export async function writeZip(members: Iterable<NewMember>, type = "application/zip"): Promise<Blob> {
  const { BlobReader, BlobWriter, ZipWriter } = await library()
  const zip = new ZipWriter(new BlobWriter(type))
  for (const { path, data, pack } of members)
    await zip.add(path, new BlobReader(data instanceof Blob ? data : new Blob([data])), {
      level: pack ? 6 : 0,
    })
  return zip.close()
}
