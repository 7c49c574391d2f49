/**
 * Gives scripts and style sheets with fixed names a version in their address, `/r47/main.js?v=…`, so that browsers
 * keep them for good. The page's import map says which; whoever asks for the plain address gets the same file.
 */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { versionOf } from '#stand-ins/bank/site';

/** Chunks have their version in their name, and these folders hold nothing that a start waits for. */
const unversioned = /(^|\/)(chunks|intro)\/|^r47\/styles\//;

async function versionedAddresses(siteFolder: string): Promise<Record<string, string>> {
  const files = (await readdir(siteFolder, { recursive: true }))
    .filter((file) => /\.(js|css)$/.test(file) && !unversioned.test(file))
    .sort();
  const entries = files.map(async (file) => {
    const address = `/${file}`;
    return [address, `${address}?v=${versionOf(await readFile(join(siteFolder, file)))}`];
  });
  return Object.fromEntries(await Promise.all(entries)) as Record<string, string>;
}

/** Writes them into the page's import map, style sheets and classic scripts. It can be repeated. */
export async function writeVersions(siteFolder: string, page: string): Promise<void> {
  const addresses = await versionedAddresses(siteFolder);
  const file = join(siteFolder, page);
  const before = await readFile(file, 'utf8');
  const after = before
    .replace(
      /(<script type="importmap"[^>]*>)[^<]*/,
      (_, tag: string) => tag + JSON.stringify({ imports: addresses }),
    )
    .replace(
      /(<(?:link|script)\b[^>]*? (?:href|src)=")([^"?]+)(?:\?v=[^"]*)?"/g,
      (_, start: string, address: string) => `${start}${addresses[address] ?? address}"`,
    );
  if (after !== before) await writeFile(file, after);
}
