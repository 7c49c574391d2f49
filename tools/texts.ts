/**
 * The texts of the component screens stand with their domains, those of the sheets above them and of the controls with these, in
 * `texts/<module>.<locale>.json`: page names mapped to content keys. Several domains may add pages to one module.
 */
import { existsSync } from 'node:fs';
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { domainFolders } from './areas';
import { root } from './site';

export type Texts = Record<string, unknown>;

/** All content documents, by their address below the content service. */
export async function collectTexts(): Promise<Map<string, Texts>> {
  const documents = new Map<string, Texts>();
  for (const folder of ['src/app', 'src/lumora', 'src/core/controls', ...(await domainFolders())]) {
    const texts = join(root, folder, 'texts');
    if (!existsSync(texts)) continue;
    for (const file of (await readdir(texts)).sort()) {
      const [, module, locale] = /^([\w-]+)\.([\w-]+)\.json$/.exec(file) ?? [];
      if (!module || !locale) throw new Error(`${join(texts, file)} is not named <module>.<locale>.json`);
      const address = `${locale}/${module}.json`;
      const document = documents.get(address) ?? {};
      const pages = JSON.parse(await readFile(join(texts, file), 'utf8')) as Texts;
      for (const [page, content] of Object.entries(pages)) {
        if (page in document)
          throw new Error(`${join(texts, file)}: another domain has the page "${page}" too`);
        document[page] = content;
      }
      documents.set(address, document);
    }
  }
  return documents;
}
