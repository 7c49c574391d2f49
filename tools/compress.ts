import { readdir, readFile, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';

/**
 * Lays a packed copy, `<name>.br`, beside each script and style sheet that every start may wait for. Packing as
 * tightly as this takes too long for a server that is asked; chunks are small, and left to it.
 */
export async function compressFolder(folder: string): Promise<void> {
  const files = (await readdir(folder, { recursive: true }))
    .filter((file) => /\.(js|css)$/.test(file) && !file.includes('chunks/'))
    .map((file) => join(folder, file));
  await Promise.all(files.map(compress));
}

async function compress(file: string): Promise<void> {
  const [plain, packed] = await Promise.all([stat(file), stat(`${file}.br`).catch(() => undefined)]);
  if (packed && packed.mtimeMs > plain.mtimeMs) return;
  await writeFile(`${file}.br`, await promisify(brotliCompress)(await readFile(file)));
}
