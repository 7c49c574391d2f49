// @vitest-environment node
import { build, type Plugin, preprocessCSS } from 'vite';
import { expect, it } from 'vitest';
import { strictStyles } from './strict-styles';

/** Reads a component's styles as the Angular plugin does, which keeps their errors to itself. */
const component = (styles: string): Plugin => ({
  name: 'component',
  // Every id stands for itself, so `row.ts` needs no file on disk: `load` answers for it.
  resolveId: (id) => id,
  async load() {
    // The top-level config carries the logger and the error recovery that `strictStyles` sets.
    // With the error swallowed here, only a warning collected there can fail the build.
    await preprocessCSS(styles, 'row.css?direct', this.environment.getTopLevelConfig()).catch(() => {});
    return 'console.log("row")';
  },
});

const buildWith = (styles: string) =>
  build({
    configFile: false,
    logLevel: 'silent',
    plugins: [strictStyles(), component(styles)],
    build: { write: false, rolldownOptions: { input: 'row.ts' } },
  });

// Nothing is written, yet the bundle is generated, and that is when the collected faults are
// thrown.
it("fails on a style that can't be read, and not on the framework's selectors", async () => {
  await expect(buildWith(':host(.row + *) { color: red }')).rejects.toThrow(':host(.row + *)');
  await expect(buildWith(':host-context(.dark) ::ng-deep p { color: red }')).resolves.toBeDefined();
});
