/**
 * Opening a feature downloads that feature, what its area shares, and no other. Lists the scripts that bring the most of
 * other features all the same, in bytes before packing.
 */
import { type Chunk, readChunks } from '../chunk-modules';
import { containerScripts, legacyScripts } from '../site';

const shownRows = 8;

const featureOf = (module: string) =>
  /^src\/(?:domains|legacy\/pages)\/([^/]+\/(?!shared)[^/]+)\//.exec(module)?.[1];

/** The entries of all legacy families come with the sign-on. */
const afterSignOn = 'src/legacy/pages/later.ts';

for (const family of [containerScripts, legacyScripts]) {
  const chunks = await readChunks(family);
  const byFile = new Map(chunks.map((chunk) => [chunk.file, chunk]));
  const withImports = (some: readonly Chunk[]) => {
    const all = new Set(some);
    // The loop also meets what is added on the way.
    for (const { imports } of all)
      for (const chunk of imports.flatMap((file) => byFile.get(file) ?? [])) all.add(chunk);
    return all;
  };
  const starts = Object.keys(family.entries).map((name) => `${name}.js`);
  const isThere = withImports(
    chunks.filter(({ file, entry }) => starts.includes(file) || entry === afterSignOn),
  );
  const openings = chunks.flatMap((chunk) => {
    const own = featureOf(chunk.entry ?? '');
    if (!own) return [];
    const brought = [...withImports([chunk])].filter((one) => !isThere.has(one));
    const modules = brought.flatMap((one) => Object.entries(one.modules));
    const others = modules.filter(([module]) => ![undefined, own].includes(featureOf(module)));
    return {
      opens: chunk.entry,
      all: sum(modules),
      'of others': sum(others),
      most: others.sort(([, one], [, other]) => other - one)[0]?.[0],
    };
  });
  const impure = openings.filter((one) => one['of others'] > 0);
  console.log(
    `${family.folder}: ${impure.length} of ${openings.length} scripts bring something of other features`,
  );
  impure.sort((one, other) => other['of others'] - one['of others']);
  if (impure.length > 0) console.table(impure.slice(0, shownRows));
}

function sum(modules: readonly (readonly [string, number])[]): number {
  return modules.reduce((all, [, bytes]) => all + bytes, 0);
}
