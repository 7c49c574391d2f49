/** A string is text, wherever it is shown. What is to be shown as markup says so by passing the sanitiser. */
import DOMPurify, { type Config } from 'dompurify';

const inMessages = 'a b br div em i li ol p small span strong sub sup u ul'.split(' ');
const inContent = 'caption dd dl dt h1 h2 h3 h4 h5 h6 hr img table tbody td tfoot th thead tr'.split(' ');

/** Neither list has anything that runs, asks for input or places itself over the page. */
const lists = {
  /** For what a reply says, which may repeat what somebody has typed. */
  message: { ALLOWED_TAGS: inMessages, ALLOWED_ATTR: ['href'], ALLOW_ARIA_ATTR: false },
  /** For the market's own content, whose parts the pages style and find. */
  content: {
    ALLOWED_TAGS: [...inMessages, ...inContent],
    ALLOWED_ATTR: ['alt', 'class', 'colspan', 'href', 'id', 'lang', 'role', 'rowspan', 'scope', 'src'],
  },
} satisfies Record<string, Config>;

export type MarkupList = keyof typeof lists;

class Markup {
  constructor(private readonly clean: string) {}

  /** By this name templates know what they need not escape. */
  toHTML(): string {
    return this.clean;
  }
}

export type { Markup };

/** For whatever takes both: the string is text. */
export type TextOrMarkup = string | Markup;

/** The only way to `Markup`. Clean a text last, after every other change to it. */
export function safeMarkup(text: string | null | undefined, list: MarkupList = 'message'): Markup {
  // Most texts have none, and cleaning each row of a list takes its time.
  if (!text || !/[<>&]/.test(text)) return new Markup(text ?? '');
  const parsed = document.createElement('template');
  parsed.innerHTML = DOMPurify.sanitize(text, { ...lists[list], ALLOW_DATA_ATTR: false });
  for (const link of parsed.content.querySelectorAll('a[href]'))
    if (!/^(#|tel:|mailto:|$)/i.test(link.getAttribute('href') ?? '')) link.setAttribute('rel', 'external');
  return new Markup(parsed.innerHTML);
}

/** Puts it in place of the element's content. */
export function showIn(element: Element, content: TextOrMarkup): void {
  if (typeof content === 'string') element.textContent = content;
  else element.innerHTML = content.toHTML();
}

/**
 * A link in markup must not take the app's own web view to another page: `open` gets it instead. Where two
 * generations listen, the first one does.
 */
export function onOutsideLink(open: (title: string, address: string) => void): void {
  document.addEventListener('click', (event) => {
    const link = event.target instanceof Element ? event.target.closest('a[rel="external"]') : null;
    if (!(link instanceof HTMLAnchorElement) || event.defaultPrevented) return;
    event.preventDefault();
    open(link.textContent, link.href);
  });
}
