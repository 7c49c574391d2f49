// Imports point down only: a layer may use the layers named before it, and nothing runs in a circle.
const layers = [
  ['base', 'compat'],
  ['bridge', 'bank'],
  // The first generation and the newer ones stand side by side and meet only through what `base` declares.
  ['legacy', 'core'],
  ['lumora'],
  ['business'],
  ['domains'],
  ['app'],
];

/**
 * The `ten-areas` rule below reads these names twice, in its comment and as the alternatives of
 * its path pattern. An area added here is therefore accepted under all the roots in `byArea` at
 * once.
 */
const areas = [
  'access',
  'accounts',
  'cards',
  'payments',
  'servicing',
  'rewards',
  'lending',
  'insurance',
  'wealth',
  'information',
];
/**
 * Only the start of a pattern: `ten-areas` appends a folder to it. So `src/domains/cards/x.ts`
 * passes, while a file under `src/domains/loans/` is reported as soon as it imports anything.
 */
const byArea = '^(src/domains|src/legacy/pages|stand-ins/bank/answers|journeys)';

/**
 * Makes two rules for each folder, one for its code and one for its tests. `depth` is the layer's
 * place in the list, so moving a layer changes what it and its neighbours may import.
 */
const upward = layers.flatMap((layer, depth) =>
  layer.flatMap((folder) => {
    // A folder may use itself and the layers before its own, but not a neighbour in the same
    // layer: `base` can't import `compat`. `legacy` is struck out for all others, so `lumora` gets
    // itself, base, compat, bridge, bank and core.
    const allowed = [folder, ...layers.slice(0, depth).flat()].filter(
      (below) => !(below === 'legacy' && folder !== 'legacy'),
    );
    const rule = (from, to) => ({
      name: `${folder}-looks-down`,
      comment: `src/${folder} may import ${allowed.join(', ')}; its tests may stand on the stand-ins, too.`,
      severity: 'error',
      from,
      to: { path: to, pathNot: `^src/(${allowed.join('|')})/` },
    });
    return [
      rule({ path: `^src/${folder}/`, pathNot: '\\.test\\.ts$' }, '^(src|stand-ins|journeys|tools)/'),
      rule({ path: `^src/${folder}/.*\\.test\\.ts$` }, '^(src|journeys|tools)/'),
    ];
  }),
);

// `$1` and `$2` in a `to` stand for what the groups in its `from` have caught. Since
// `tsPreCompilationDeps` counts type-only imports too, the layers bind types as well, and
// `rows-are-types-to-the-app` has to let them through expressly.
module.exports = {
  forbidden: [
    ...upward,
    {
      name: 'no-circles',
      comment:
        "Nor through `import()`: what a domain's screens share with its domain.ts stands in a file of its own.",
      severity: 'error',
      from: {},
      to: { circular: true },
    },
    {
      name: 'ten-areas',
      comment: `The areas are the same everywhere: ${areas.join(', ')}.`,
      severity: 'error',
      from: {
        path: `${byArea}/[^/]+/`,
        pathNot: [`${byArea}/(${areas.join('|')})/`, '^journeys/(support|design-system)/'],
      },
      to: {},
    },
    {
      name: 'domains-meet-in-public',
      comment:
        "A feature may use its area's shared folder; of all else in src/domains it sees public.ts only.",
      severity: 'error',
      from: { path: '^src/domains/([^/]+)/([^/]+)/' },
      to: { path: '^src/domains/', pathNot: ['^src/domains/$1/($2|shared)/', '/public\\.ts$'] },
    },
    {
      name: 'legacy-pages-meet-on-the-record',
      comment:
        "Families of legacy pages lead to one another through KT; only their area's shared folder is imported.",
      severity: 'error',
      from: { path: '^src/legacy/pages/([^/]+)/([^/]+)/' },
      to: { path: '^src/legacy/pages/', pathNot: '^src/legacy/pages/$1/($2|shared)/' },
    },
    {
      name: 'base-is-pure',
      comment: 'src/base runs without a page and without a framework.',
      severity: 'error',
      from: { path: '^src/base/' },
      to: { path: 'node_modules/(@angular|rxjs|zone\\.js)' },
    },
    {
      name: 'rows-are-types-to-the-app',
      comment:
        "The rows of the bank's services add nothing to the site. What makes a yes one is a file of its own.",
      severity: 'error',
      from: { path: '^src/', pathNot: ['^src/bank/', '\\.test\\.ts$'] },
      to: { path: '^src/bank/(?!success\\.ts)', dependencyTypesNot: ['type-only'] },
    },
    {
      name: 'stand-ins-know-the-contracts-only',
      comment:
        'The stand-ins speak the wire: the rows in src/bank and src/bridge, shared names and settings in src/base.',
      severity: 'error',
      from: { path: '^stand-ins/' },
      to: { path: '^src/', pathNot: '^src/(bank|base|bridge)/' },
    },
  ],
  options: {
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    doNotFollow: { path: 'node_modules' },
    enhancedResolveOptions: { exportsFields: ['exports'], conditionNames: ['import', 'default'] },
  },
};
