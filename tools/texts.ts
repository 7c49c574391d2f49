/**
 * The words that features bring along stand beside them, in `texts/<module>.en.json`: page names mapped to content keys.
 * Where the first screens have words there, those of later ones stand in `<module>.later.en.json`.
 */
import { existsSync } from 'node:fs';
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isPlainObject } from '#base/same';
import { domainFolders } from './areas';
import { root } from './site';

type Texts = Record<string, unknown>;

/** All of them, by module. Several features may bring parts of one page, but no two the same text. */
export async function collectTexts(): Promise<Record<string, Texts>> {
  const modules: Record<string, Texts> = {};
  for (const folder of ['src/app', 'src/lumora', 'src/core/controls', ...(await domainFolders())]) {
    const texts = join(root, folder, 'texts');
    if (!existsSync(texts)) continue;
    for (const file of await readdir(texts)) {
      const [, module] = /^([\w-]+)(?:\.later)?\.en\.json$/.exec(file) ?? [];
      if (!module) throw new Error(`${join(texts, file)} is not named <module>.en.json`);
      add(JSON.parse(await readFile(join(texts, file), 'utf8')) as Texts, (modules[module] ??= {}), file);
    }
  }
  return modules;
}

function add(texts: Texts, known: Texts, file: string): void {
  for (const [key, text] of Object.entries(texts)) {
    const other = known[key];
    if (isPlainObject(text) && isPlainObject(other)) add(text, other, file);
    else if (key in known) throw new Error(`${file}: another feature has "${key}" too`);
    else known[key] = text;
  }
}
