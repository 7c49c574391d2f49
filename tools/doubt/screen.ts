/** What a customer reads on the page or sheet that he has before him. */

/** Drawn, but not for him to read here. */
const unseen = '[hidden], [inert], dialog:not([open]), style, svg, .visually-hidden, post-login-footer';

/** How a road can end, by the colour of the design system's headline. */
const toneOfColour: Readonly<Record<string, string>> = { good: 'positive', bad: 'negative', warn: 'neutral' };

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

export class Screen {
  /** The page, or the sheet over it. */
  readonly top: Element;

  /** @param page names it: its id, or its route. */
  constructor(
    readonly page: string,
    root: Element,
  ) {
    this.top = [...root.querySelectorAll('dialog[open]')].at(-1) ?? root;
  }

  /** Of a page that says how the road has ended. */
  get tone(): string | undefined {
    const [headline] = this.find('lumora-widget-basic-v2-headline [style*="color: var(--"]');
    const [, colour = ''] = /color: var\(--(\w+)/.exec(headline?.getAttribute('style') ?? '') ?? [];
    const [message] = this.find('result-message');
    if (!message) return toneOfColour[colour];
    if (message.matches('[role=alert]')) return 'negative';
    return message.querySelector('.pending') ? 'neutral' : 'positive';
  }

  /** A page without a word has yet to come. */
  get isBusy(): boolean {
    return this.lines.length === 0 || this.find('.spinner, .shimmer, [aria-busy=true]').length > 0;
  }

  get heading(): string {
    const [heading] = this.find('h1, h2');
    return heading ? wordsOf(heading) : '';
  }

  /** The heading comes first. */
  get lines(): readonly string[] {
    return [this.heading, ...linesIn(this.top)].filter(Boolean);
  }

  find<Found extends Element = HTMLElement>(selector: string): readonly Found[] {
    return [...this.top.querySelectorAll<Found>(selector)].filter((one) => !one.closest(unseen));
  }
}

function linesIn(element: Element): readonly string[] {
  if (element.matches(unseen)) return [];
  if (element.matches(fields)) return [`${nameOf(element as Field)}: ${valueOf(element as Field)}`];
  // The field itself says its name.
  const field = element instanceof HTMLLabelElement ? element.control : null;
  if (field) return element.contains(field) ? linesIn(field) : [];
  const hasWords = [...element.childNodes].some((node) => node instanceof Text && cleaned(node));
  if (!hasWords) return [...element.children].flatMap(linesIn);
  const isChosen = element.closest('[aria-pressed=true]');
  return [wordsOf(element) + (isChosen ? ' (chosen)' : element.closest(off) ? ' (off)' : '')];
}

/** It takes no taps. */
export const off = ':disabled, [aria-disabled=true]';

const fields = 'select, textarea, input';

const cleaned = ({ data }: Text) => data.replace(/\s+/g, ' ').trim();

export function wordsOf(element: Element): string {
  const pieces = [...element.childNodes].map((node) => {
    if (node instanceof Text) return cleaned(node);
    return node instanceof Element && !node.matches(`${unseen}, ${fields}`) ? wordsOf(node) : '';
  });
  return pieces
    .filter(Boolean)
    .join(' ')
    .replace(/ (?=[.,;:!?)])/g, '');
}

export function nameOf({ ariaLabel, labels }: Field): string {
  const [label] = labels ?? [];
  return ariaLabel ?? (label ? wordsOf(label) : '');
}

const valueOf = (field: Field) =>
  isBox(field) ? (field.matches(':checked') ? 'ticked' : 'not ticked') : field.value;

export const isBox = ({ type }: Field): boolean => type === 'checkbox' || type === 'radio';
