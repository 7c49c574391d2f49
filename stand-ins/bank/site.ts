/** Files as they stand in a folder, and the entry pages with what differs from visit to visit. */
import { createHash, randomBytes } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import { extname, join, resolve, sep } from 'node:path';
import { pagePlaceholders } from '#base/wire';
import { takes } from './http';
import { contentPolicy } from './policy';
import type { Sessions } from './sessions';

const types: Readonly<Record<string, string>> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.woff2': 'font/woff2',
};

interface Read {
  readonly changed: number;
  readonly content: Buffer<ArrayBuffer>;
  readonly version: string;
}

/** Changes with the file's content. */
export const versionOf = (content: Uint8Array): string =>
  createHash('sha256').update(content).digest('base64url').slice(0, 10);

/** Files as they were last. A journey asks for a hundred, and the next one for the same. */
const read = new Map<string, Read>();

function readOnce(file: string): Read | undefined {
  const state = statSync(file, { throwIfNoEntry: false });
  if (!state?.isFile()) return undefined;
  const known = read.get(file);
  if (known?.changed === state.mtimeMs) return known;
  const content = readFileSync(file);
  const now = { changed: state.mtimeMs, content, version: versionOf(content) };
  read.set(file, now);
  return now;
}

interface Wish {
  readonly takesBrotli?: boolean;
  /** As the address names it. */
  readonly version?: string | null;
}

/** Serves the files below a folder, and nothing outside it. Where the build has packed one, that copy goes. */
export function openFolder(folder: string) {
  const root = resolve(folder) + sep;
  return (path: string, { takesBrotli = false, version }: Wish = {}): Response => {
    const file = join(root, decodeURIComponent(path));
    const plain = file.startsWith(root) ? readOnce(file) : undefined;
    if (!plain) return new Response('There is no such file.', { status: 404 });
    const type = types[extname(file)] ?? 'application/octet-stream';
    // The name of a chunk changes with its content, as does an address with a version. Others have to be asked about.
    const isKept = path.includes('/chunks/') || version === plain.version;
    const keeping = isKept ? 'max-age=31536000, immutable' : 'no-cache';
    const headers = { 'content-type': type, 'cache-control': keeping, etag: `W/"${plain.version}"` };
    const packed = takesBrotli && readOnce(`${file}.br`);
    return packed
      ? new Response(packed.content, { headers: { ...headers, 'content-encoding': 'br' } })
      : new Response(plain.content, { headers });
  };
}

/** Where the scripts of the other stand-ins are built. */
export const standInsBeside = (siteFolder: string): string => resolve(siteFolder, '../stand-ins');

/** The built site. Its pages also go without their ending. */
export function openSite(folder: string, sessions: Sessions) {
  const files = openFolder(folder);
  return async (request: Request, path: string): Promise<Response> => {
    const version = new URL(request.url).searchParams.get('v');
    const wish = { takesBrotli: takes(request, 'br'), version };
    const asPage = extname(path) ? undefined : files(`${path}.html`);
    const file = asPage?.ok ? asPage : files(path, wish);
    if (!file.headers.get('content-type')?.startsWith('text/html')) return file;

    const { session, cookie } = sessions.open(request);
    const nonce = randomBytes(16).toString('base64');
    const page = (await file.text())
      .replaceAll(pagePlaceholders.nonce, nonce)
      .replaceAll(pagePlaceholders.csrfToken, session.antiForgeryToken);
    // No two visits get the same page, so it isn't kept.
    const headers = new Headers({ 'content-type': 'text/html; charset=utf-8' });
    headers.set('content-security-policy', contentPolicy(`'nonce-${nonce}'`));
    if (cookie) headers.set('set-cookie', cookie);
    return new Response(page, { headers });
  };
}
