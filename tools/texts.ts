/** The words that features bring along stand beside them, in `texts/<module>.en.json`: page names mapped to content keys. */
import { existsSync } from 'node:fs';
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { domainFolders } from './areas';
import { root } from './site';

type Texts = Record<string, unknown>;

/** All of them, by module. Several features may bring pages of one module, but no two the same page. */
export async function collectTexts(): Promise<Record<string, Texts>> {
  const modules: Record<string, Texts> = {};
  for (const folder of ['src/app', 'src/lumora', 'src/core/controls', ...(await domainFolders())]) {
    const texts = join(root, folder, 'texts');
    if (!existsSync(texts)) continue;
    for (const file of await readdir(texts)) {
      const [, module] = /^([\w-]+)\.en\.json$/.exec(file) ?? [];
      if (!module) throw new Error(`${join(texts, file)} is not named <module>.en.json`);
      const known = (modules[module] ??= {});
      const pages = JSON.parse(await readFile(join(texts, file), 'utf8')) as Texts;
      for (const [page, content] of Object.entries(pages)) {
        if (page in known)
          throw new Error(`${join(texts, file)}: another feature has the page "${page}" too`);
        known[page] = content;
      }
    }
  }
  return modules;
}
