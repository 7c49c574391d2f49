import DOMPurify from 'dompurify';
import Handlebars from 'handlebars/runtime';
import { safeMarkup, showIn, type Markup } from '#base/markup';

declare const rendered: unique symbol;

/** What a template gives: its own markup, with every string in it escaped. */
export type Rendered = string & { readonly [rendered]: true };

export type Render = (values: object) => Rendered;

const templates = new Map<string, Render>();

/**
 * Makes templates known by name: to the transitions of form flows, and to other templates as `{{> name}}`. What
 * flows of other page families lead to is added in the family's `entry.ts`, since its pages may not be loaded.
 */
export function addTemplates(added: Readonly<Record<string, Render>>): void {
  for (const [name, render] of Object.entries(added)) {
    templates.set(name, render);
    Handlebars.registerPartial(name, render);
  }
}

export const findTemplate = (name: string): Render | undefined => templates.get(name);

/** Makes a helper known to every template: a function runs at each use, any other value is taken as it is. */
export function registerHelper(name: string, valueOrFunction: unknown): void {
  Handlebars.registerHelper(
    name,
    typeof valueOrFunction === 'function'
      ? (valueOrFunction as Handlebars.HelperDelegate)
      : () => valueOrFunction,
  );
}

/**
 * `{{value}}` shows a string as text and `Markup` as markup. `{{markup text}}` makes that of a message, and
 * `{{markup text "content"}}` of the market's own content.
 */
registerHelper('markup', (text?: string, list?: unknown) =>
  safeMarkup(text, list === 'content' ? list : 'message'),
);

/**
 * Puts it in place of the element's content: the only way for markup into a legacy page. What could run is left
 * out of what a template rendered, with a warning.
 */
export function showMarkup(element: Element, markup: Rendered | Markup): void {
  if (typeof markup !== 'string') return showIn(element, markup);
  // Takes table rows without their table, and loads nothing.
  const parsed = document.createElement('template');
  parsed.innerHTML = markup;
  DOMPurify.sanitize(parsed, {
    IN_PLACE: true,
    // Fields have the names that the server gives them, be it "title" or "action".
    SANITIZE_DOM: false,
    ADD_ATTR: ['target', 'form', 'formnovalidate'],
  });
  const lost = DOMPurify.removed.map((part) =>
    'element' in part ? part.element.nodeName : part.attribute?.name,
  );
  if (lost.length > 0) console.warn(`Left out of the page: ${lost.join(', ')}`);
  const hadFocus = element.contains(document.activeElement);
  element.replaceChildren(parsed.content);
  // Whoever hears the page instead of seeing it stays near.
  if (hadFocus) element.closest<HTMLElement>('[tabindex]')?.focus({ preventScroll: true });
}

/** Shows markup in the place with this id. Nothing happens once the page has it no more. */
export function draw(placeId: string, markup: Rendered | Markup): void {
  const place = document.getElementById(placeId);
  if (place) showMarkup(place, markup);
}

/**
 * Puts a form with nothing filled in at the end of the document. It holds only what the template says, so it
 * isn't cleaned, which the first screen would have to wait for.
 */
export function addEmptyForm(render: Render): void {
  document.body.insertAdjacentHTML('beforeend', render({}));
}

/** Puts what a template rendered at the end of the document, where it outlives the pages that come and go. */
export function addMarkup(markup: Rendered): void {
  const holder = document.createElement('div');
  showMarkup(holder, markup);
  document.body.append(...holder.children);
}
