/**
 * A family keeps its English texts in `texts.json`, and they load with its pages. The market's content document
 * replaces any of them, under `pageTexts` and the family's name.
 */
import Handlebars from 'handlebars/runtime';
import { safeMarkup } from '#base/markup';
import { fillIn, fillInName } from '#base/text';
import { KT } from '../record/record';
import { registerHelper } from './templates';

type Texts = Readonly<Record<string, string>>;

const families = new Map<string, Texts>();

/** For the family's `texts.ts`, and for what it says before its pages are there. Its name is that of its folder. */
export function textsOf<Own extends Texts>(family: string, english: Own): Own {
  const ofMarket = Object.entries<string | null>(KT.pageTexts?.[family] ?? {}).flatMap(([key, text]) =>
    text === null ? [] : [[key, text] as const],
  );
  const texts = { ...english, ...Object.fromEntries(ofMarket) };
  families.set(family, { ...families.get(family), ...texts });
  return texts;
}

/** The build has put the family's name before the key. */
function find(path: string): string {
  const [family = '', key = ''] = path.split('/');
  return families.get(family)?.[key] ?? path;
}

interface Call {
  readonly hash: Texts;
}

/** `{{say "greeting" name=name}}` is the text with the value in place of "{name}". */
registerHelper('say', (path: string, { hash }: Call) => fillIn(find(path), hash));

/** The build puts this in place of `say` in attributes, which are what screen readers call their elements. */
registerHelper('sayName', (path: string, { hash }: Call) => fillInName(find(path), hash));

/** Says a text that holds markup. The values stay text. */
registerHelper('sayMarkup', (path: string, { hash }: Call) => {
  const values = Object.entries(hash).map(
    ([name, value]) => [name, value && Handlebars.escapeExpression(value)] as const,
  );
  return safeMarkup(fillIn(find(path), Object.fromEntries(values)), 'content');
});
