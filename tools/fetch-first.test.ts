// @vitest-environment node
import { build, type Plugin } from 'vite';
import { expect, it } from 'vitest';
import { fetchingFirst } from './fetch-first';

/**
 * Three pages share two modules in memory, and a real build shows which scripts the plugin has
 * them fetch. `tabs.js` serves all three and becomes a script of its own; `tabs.css` serves two of
 * them and must not be fetched as one.
 */
const files: Readonly<Record<string, string>> = {
  'entry.js': 'import("bills.js"); import("payees.js"); import("slips.js");',
  'bills.js': 'import "tabs.css"; import "tabs.js"; console.log("bills");',
  'payees.js': 'import "tabs.css"; import "tabs.js"; console.log("payees");',
  'slips.js': 'import "tabs.js"; console.log("slips");',
  'tabs.css': 'p { color: red }',
  'tabs.js': 'console.log("tabs");',
};

/**
 * Has to come before Vite's own resolver, which would look for these bare names among the
 * packages.
 */
const written: Plugin = {
  name: 'written here',
  enforce: 'pre',
  resolveId: (id) => (id in files ? id : undefined),
  load: (id) => files[id],
};

it('fetches what pages share, and no script for a style sheet that they share', async () => {
  const result = await build({
    configFile: false,
    logLevel: 'silent',
    plugins: [written, fetchingFirst('/')],
    build: {
      write: false,
      modulePreload: false,
      rolldownOptions: { input: 'entry.js', output: { chunkFileNames: 'chunks/[name]-[hash].js' } },
    },
  });
  const output = 'output' in result ? result.output : [];
  const scripts = output.flatMap((file) => (file.type === 'chunk' ? [file] : []));
  const fetched = scripts.flatMap(({ code }) =>
    Array.from(code.matchAll(/\/(chunks\/[^`"]+\.js)/g), ([, name]) => name),
  );
  const built = scripts.map(({ fileName }) => fileName).filter((name) => name.startsWith('chunks/'));
  // Equal both ways: a forgotten chunk would be missing on the left, a style sheet's script too
  // many. Several pages name `tabs`, hence the set.
  expect([...new Set(fetched)].sort()).toEqual(built.sort());
});
