import { existsSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import Handlebars from 'handlebars';
import type { Plugin } from 'vite';

const legacy = join(import.meta.dirname, '../src/legacy');

/** Compiles the legacy pages' templates ahead of time, since a page may not run code that it puts together. */
export const templates = (): Plugin => ({
  name: 'templates',
  transform: {
    filter: { id: /\.hbs$/ },
    handler: (source, file) => {
      if (/\{\{~?[{&]/.test(source))
        throw new Error(`${file}: markup from outside goes through {{markup text}}`);
      // A family's own helper for texts, such as `mfaText`, has its keys in the same file.
      for (const [, key = ''] of source.matchAll(/[{(]\w+Text ["']([\w.]+)/g)) folderOfText(key, file);
      const imports = new Set<string>();
      const placed = source.replace(/\b(say|sayMarkup) ["'](\w+)["']/g, (_, helper: string, key: string) => {
        const folder = folderOfText(key, file);
        imports.add(`import ${JSON.stringify(join(folder, 'texts.ts'))};`);
        return `${helper} "${basename(folder)}/${key}"`;
      });
      return `import Handlebars from 'handlebars/runtime';
       ${[...imports].join('')}
       export default Handlebars.template(${withoutPlaces(Handlebars.precompile(placed) as string)});`;
    },
  },
});

/** Each call says where it stands in the source, which only the compiler has a use for. */
const withoutPlaces = (compiled: string) =>
  compiled.replace(/,"loc":\{"start":\{[^}]*\},"end":\{[^}]*\}\}/g, '');

/** A template says the texts of its own family, or else the common ones. */
function folderOfText(key: string, template: string): string {
  const folders = [];
  for (let folder = dirname(template); folder.startsWith(legacy); folder = dirname(folder))
    folders.push(folder);
  const found = [...folders, join(legacy, 'runtime')].find((folder) => {
    const texts = join(folder, 'texts.json');
    return existsSync(texts) && Object.hasOwn(JSON.parse(readFileSync(texts, 'utf8')) as object, key);
  });
  if (!found) throw new Error(`${template}: no texts.json has the text "${key}"`);
  return found;
}
