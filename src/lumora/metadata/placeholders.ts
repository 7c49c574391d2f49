/** Pages hold no words, only where these stand: "{{module/page/key}}". Preparing a page puts them in. */
import type { CommonService } from '#core/market/common-service';
import type { Document } from '#core/market/documents';
import { addDefaults } from '#core/texts/defaults';

export const origin = Symbol('origin');

/** The texts of one content page, as a page document names them. Providers get the words with `this.texts`. */
export type PageTexts<Page> = {
  readonly [Key in keyof Page as Page[Key] extends string ? Key : never]: string;
} & {
  readonly [origin]: {
    readonly module: string;
    readonly page: string;
    /** Of a page that has its texts in several records. */
    readonly section?: string;
    readonly content?: Page;
  };
};

interface TextsOf<Content> {
  <Page extends keyof Content & string>(page: Page): PageTexts<Content[Page]>;
  <Page extends keyof Content & string, Section extends keyof Content[Page] & string>(
    page: Page,
    section: Section,
  ): PageTexts<Content[Page][Section]>;
  /** A section that the market has nested in another, though its name knows of no nesting: "QXP3.0_LandingPage". */
  <
    Page extends keyof Content & string,
    Section extends keyof Content[Page] & string,
    Nested extends keyof Content[Page][Section] & string,
  >(
    page: Page,
    section: `${Section}.${Nested}`,
  ): PageTexts<Content[Page][Section][Nested]>;
}

/** `textsIn('postlogin', content)('moneyLock')`: a key that the file lacks is a build error. */
export function textsIn<Content extends Document>(module: string, content: Content): TextsOf<Content> {
  addDefaults(module, content);
  return (page: string, section?: string) => {
    const from = { module, page, section };
    return new Proxy({} as PageTexts<never>, {
      get: (_, key) => (key === origin ? from : `{{${pathOf(from)}/${String(key)}}}`),
    });
  };
}

const pathOf = ({ module, page, section }: PageTexts<unknown>[typeof origin]) =>
  [module, page, ...(section ? [section] : [])].join('/');

/** What "{{country}}" and "{{language}}" stand for. */
export const marketWords = (common: CommonService) => ({
  country: common.countryCode,
  language: common.getCurrentLocale(),
});

/** An analytics name with the market in front. */
export const withCountryCode = (name: string): string => `{{country}} ${name}`;

/**
 * A text in whose place the market's rules can put another of the same record, or of the one that is given: they name
 * it by its key. `namedBy('payNowRule.registerPageConfig.title', text.Hdr_Link)`. Of two rules the inner one holds.
 */
export const namedBy = (rule: string, usual: string, record?: PageTexts<unknown>): string =>
  usual.replace(/\}\}$/, `|${record ? `${pathOf(record[origin])}/` : ''}${rule}}}`);

const placeholder = /\{\{([^{}]+)\}\}/g;

/** A copy of the document with its words. They go into finished texts, so none can change what the page does. */
export const withWords = (json: string, wordFor: (name: string) => string): unknown =>
  JSON.parse(json, (_, value: unknown) =>
    typeof value === 'string' ? value.replace(placeholder, (_, name: string) => wordFor(name)) : value,
  );
