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
      for (const [, key = ''] of source.matchAll(/[{(]\w+Text ["']([\w.]+)/g)) textsWith(key, file);
      const imports = new Set<string>();
      const named = source.replaceAll('="{{say ', '="{{sayName ');
      const placed = named.replace(/\b(say\w*) ["'](\w+)["']/g, (_, helper: string, key: string) => {
        const texts = textsWith(key, file);
        imports.add(`import ${JSON.stringify(`${texts}.ts`)};`);
        return `${helper} "${basename(dirname(texts))}/${key}"`;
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

/** A template says the texts of its own family, or else the common ones. Answers their file, without its ending. */
function textsWith(key: string, template: string): string {
  const folders = [];
  for (let folder = dirname(template); folder.startsWith(legacy); folder = dirname(folder))
    folders.push(folder);
  const found = [...folders, join(legacy, 'runtime')]
    .flatMap((folder) => [join(folder, 'texts'), join(folder, 'entry-texts')])
    .find((texts) => {
      const file = `${texts}.json`;
      return existsSync(file) && Object.hasOwn(JSON.parse(readFileSync(file, 'utf8')) as object, key);
    });
  if (!found) throw new Error(`${template}: no texts.json has the text "${key}"`);
  return found;
}
