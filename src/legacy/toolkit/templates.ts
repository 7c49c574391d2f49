import DOMPurify from 'dompurify';
import Handlebars from 'handlebars/runtime';

/** Makes a helper known to every template: a function runs at each use, any other value is taken as it is. */
export function registerHelper(name: string, valueOrFunction: unknown): void {
  Handlebars.registerHelper(
    name,
    typeof valueOrFunction === 'function'
      ? (valueOrFunction as Handlebars.HelperDelegate)
      : () => valueOrFunction,
  );
}

/** Puts markup in place of the element's content: the only way for markup into a legacy page. */
export function showMarkup(element: Element, markup: string): void {
  element.replaceChildren(DOMPurify.sanitize(markup, { RETURN_DOM_FRAGMENT: true }) ?? '');
}
