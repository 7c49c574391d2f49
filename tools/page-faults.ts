/** What is wrong among the design-system pages, as far as the compiler can't know it. */
import { memberAt } from '#base/member-at';
import type { PageDocument } from '#core/domains/page';
import { isMethod } from '#lumora/builders/provider';

/** All that pages can name. */
export interface World {
  readonly pages: ReadonlyMap<string, PageDocument>;
  /** Page ids, by the key of their link. */
  readonly links: ReadonlyMap<string, readonly string[]>;
  /** The pages that code opens, or that view models name. */
  readonly namedInCode: readonly string[];
  /** The keys of container screens, of legacy pages and of the phone's screens. */
  readonly screens: readonly string[];
  readonly legacyEntries: readonly string[];
  readonly nativeScreens: readonly string[];
  /** The words that features bring along, by module. */
  readonly texts: Readonly<Record<string, unknown>>;
}

type Fields = Readonly<Record<string, unknown>>;

/** The value and all that it holds, however deep. */
const within = (value: unknown): unknown[] =>
  typeof value === 'object' && value !== null ? [value, ...Object.values(value).flatMap(within)] : [value];

const textsIn = (value: unknown) => within(value).filter((one) => typeof one === 'string');
const recordsIn = (value: unknown) => within(value).filter((one): one is Fields => one instanceof Object);

export function pageFaults(world: World): string[] {
  const { pages, links, namedInCode } = world;
  const reached = new Set([...[...links.values()].flat(), ...namedInCode]);
  for (const id of reached) for (const text of textsIn(pages.get(id))) if (pages.has(text)) reached.add(text);
  return [
    ...[...links].flatMap(([key, ids]) =>
      missing(ids, [...pages.keys()]).map((id) => `${key}: no page "${id}"`),
    ),
    ...[...pages].flatMap(([id, page]) =>
      [
        ...(reached.has(id) ? [] : ['no link leads here']),
        ...deadLinks(page, world),
        ...missingTexts(page, world),
        ...missingBlocks(page),
        ...misplaced(page),
      ].map((fault) => `${id}: ${fault}`),
    ),
  ];
}

const missing = (wanted: readonly string[], known: readonly unknown[]) =>
  [...new Set(wanted)].filter((name) => !known.includes(name));

function deadLinks(page: PageDocument, world: World): string[] {
  const targets = [
    ['linkoutR47', 'container screen', world.screens],
    ['deepDrop', 'link', [...world.links.keys()]],
    ['linkoutKT', 'legacy entry', world.legacyEntries],
    ['linkoutNative', 'screen of the phone', world.nativeScreens],
  ] as const;
  return targets.flatMap(([type, what, known]) => {
    const events = recordsIn(page).filter((record) => record['type'] === type);
    const keys = textsIn(events.map((event) => memberAt(event, 'options.link')));
    return missing(keys, known).map((key) => `no ${what} "${key}"`);
  });
}

function missingTexts(page: PageDocument, { texts }: World): string[] {
  const names = Array.from(
    JSON.stringify(page).matchAll(/\{\{([^{}"|]+)[^{}"]*\}\}/g),
    ([, name = '']) => name,
  );
  return missing(names, ['country', 'language'])
    .filter((name) => typeof name.split('/').reduce<unknown>(memberAt, texts) !== 'string')
    .map((name) => `no text "${name}"`);
}

function missingBlocks(page: PageDocument): string[] {
  const blocks = recordsIn(page).filter((record) => 'layout-structure' in record || 'layoutType' in record);
  const named = textsIn([
    page.ruledIds,
    page.pageOptions?.appTip?.relativeWidgetId,
    blocks.map((block) => block['accordionRelationships']),
  ]);
  const ids = blocks.map(({ id }) => id);
  return missing(named, ids).map((id) => `no block "${id}"`);
}

/** A method's name as a fixed input would show as it is written, and a tap that enters does nothing. */
function misplaced({ entry: _, ...page }: PageDocument): string[] {
  const records = recordsIn(page);
  const methods = textsIn(records.map((record) => record['ui-field'])).filter(isMethod);
  return [
    ...methods.map((name) => `the method "${name}" is set as a text`),
    ...(records.some(({ type }) => type === 'enter') ? ['"enter" outside the entry'] : []),
  ];
}
