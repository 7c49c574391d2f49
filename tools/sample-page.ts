/** Builds and serves the page of samples. It lies beside the site and is no part of it. */
import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { build, type InlineConfig, type LibraryOptions, preview } from 'vite';
import { dist, root } from './site';

/** The files of samples, from `src` on. */
export const sampleFiles = (): string[] =>
  readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.samples.ts'))
    .sort();

export const groupOf = (file: string): string => basename(file, '.samples.ts');

/** The map's samples ask for it as the app does. */
const mapScript: LibraryOptions = {
  entry: join(root, 'stand-ins/maps/script.ts'),
  name: 'maps',
  formats: ['iife'],
  fileName: () => 'script.js',
};

interface SampleServer {
  readonly address: string;
  close(): Promise<void>;
}

/** Each server has a build of its own, so that several can run side by side. */
export async function serveSamples(
  name: string,
  port = 0,
  page = 'src/lumora/samples',
): Promise<SampleServer> {
  const outDir = join(dist, 'samples', name);
  const config: InlineConfig = {
    configFile: false,
    root: join(root, page),
    logLevel: 'error',
    build: { outDir, emptyOutDir: true, target: 'es2016', minify: false },
    preview: { host: '127.0.0.1', port },
  };
  await build(config);
  await build({
    configFile: false,
    logLevel: 'error',
    build: { outDir: join(outDir, 'maps'), lib: mapScript },
  });
  const server = await preview(config);
  return { address: server.resolvedUrls?.local[0] ?? '', close: () => server.close() };
}
