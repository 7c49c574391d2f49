/** Notes which modules each script of a family has come to hold: `npm run bench openings` reads it. */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join, relative } from 'node:path';
import type { Plugin } from 'vite';
import { dist, root, type ScriptFamily } from './site';

export interface Chunk {
  readonly file: string;
  /** The module that an `import()` names, where the chunk is there for one. */
  readonly entry?: string;
  /** The chunks that come along. */
  readonly imports: readonly string[];
  /** Bytes of script, by the module that they are from. */
  readonly modules: Readonly<Record<string, number>>;
}

const fileOf = ({ runtime, folder }: ScriptFamily) =>
  join(dist, 'chunks', `${folder.replaceAll('/', '-')}-${runtime}.json`);

export const notingModules = (family: ScriptFamily): Plugin => ({
  name: 'noting-modules',
  async writeBundle(_, bundle) {
    const chunks = Object.values(bundle).flatMap((chunk): Chunk | [] => {
      if (chunk.type !== 'chunk') return [];
      const parts = Object.entries(chunk.modules);
      const whole = parts.reduce((sum, [, { renderedLength }]) => sum + renderedLength, 0);
      const share = (length: number) => Math.round((length / whole) * chunk.code.length);
      return {
        file: chunk.fileName,
        entry:
          chunk.isDynamicEntry && chunk.facadeModuleId ? relative(root, chunk.facadeModuleId) : undefined,
        imports: chunk.imports,
        modules: Object.fromEntries(
          parts.map(([id, { renderedLength }]) => [relative(root, id), share(renderedLength)]),
        ),
      };
    });
    await mkdir(join(dist, 'chunks'), { recursive: true });
    await writeFile(fileOf(family), JSON.stringify(chunks));
  },
});

export const readChunks = async (family: ScriptFamily): Promise<Chunk[]> =>
  JSON.parse(await readFile(fileOf(family), 'utf8')) as Chunk[];
