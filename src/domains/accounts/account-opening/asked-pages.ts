/** Which questions an applicant is asked. Their words stand in the content, page by page. */
import { addMonths, today } from '#base/days';
import type { ChatQuestion, Guard } from '#business/questions';
import type { askedText } from './texts';

export type PageName = keyof typeof askedText;

/** On it the visitor chooses what he applies for. The application begins behind it. */
export const productPage = 'Product';

export interface ChatPage {
  readonly pageName: string;
  readonly title: string;
  readonly fields: readonly ChatQuestion[];
}

interface WrittenQuestion extends Omit<ChatQuestion, 'fieldId' | 'guards' | 'lastDay'> {
  /** In years, of a date of birth. The market knows it. */
  readonly leastAge?: number;
  /** By answer, the page's key for the sheet that opens before it holds. */
  readonly guards?: Readonly<Record<string, string>>;
}

/** Beside its questions the page has the sheets that some answers open. */
export interface WrittenPage {
  readonly title: string;
  readonly fields: Readonly<Record<string, WrittenQuestion>>;
}

export const pagesFor = (isInvestor: boolean): readonly PageName[] => [
  productPage,
  'PersonalDetails',
  ...(isInvestor ? (['StockDetails'] as const) : []),
  'WorkInformation',
  'Regulatory',
  'CrsDetails',
  ...(isInvestor ? (['InvestmentDetails'] as const) : []),
];

/** The form of the US tax office. */
const w8Ben = 'Txt_acq_crs_w8ben';

/** A list without options of its own has the countries. Where the market has nothing to choose from, nothing is asked. */
export function chatPageIn(
  pageName: PageName,
  { title, fields, ...others }: WrittenPage,
  countries: ChatQuestion['options'],
  needsW8Ben: boolean,
): ChatPage {
  const sheets = others as Readonly<Record<string, Guard | undefined>>;
  const asked = Object.entries(fields).filter(
    ([fieldId, { options }]) => (needsW8Ben || fieldId !== w8Ben) && options?.length !== 0,
  );
  return {
    pageName,
    title,
    fields: asked.map(([fieldId, { leastAge, guards = {}, ...question }]) => ({
      ...question,
      fieldId,
      ...(question.type === 'dropdown' && { options: question.options ?? countries }),
      ...(leastAge !== undefined && { lastDay: addMonths(today(), -12 * leastAge) }),
      guards: Object.fromEntries(
        Object.entries(guards).flatMap(([answer, key]): [string, Guard][] => {
          const sheet = sheets[key];
          return sheet ? [[answer, sheet]] : [];
        }),
      ),
    })),
  };
}
