/** What a company asks of those who hold its shares, as the customer reads it. */

import type { EntryOf, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { isSet, listedOrNone } from '#base/told';
import { lookUp } from '#base/words';
import { texts } from './texts';

type Told = StepReply<'ebrkCorporateActions/ktro_ebrk_corporateactions', 'getEvents'>;
type Listed = EntryOf<Told['corporateEventList']>;

export interface Event {
  readonly eventId: string;
  readonly kind: string;
  readonly stockName?: string;
  readonly about?: string;
  readonly replyBy?: Day;
  /** For how many shares he can reply. */
  readonly available?: Decimal;
  readonly options: readonly Option[];
  /** What the customer has said so far. */
  readonly reply?: Reply;
}

export interface Option {
  readonly optionId: string;
  readonly name: string;
  /** He says for how many. */
  readonly hasQuantity: boolean | undefined;
  /** Those in which it can be paid, where he has the choice. */
  readonly currencies: readonly string[];
}

interface Reply {
  readonly optionId?: string;
  readonly quantity?: Decimal;
  readonly currency?: string;
}

const kinds = { rights: texts.rights, dividend: texts.dividend };

const optionsIn = (listed: Listed['optionList']): readonly Option[] =>
  listedOrNone('optionId', listed).map(
    ({ optionId, optionName: name = optionId, hasQuantity, currencyList }) => ({
      optionId,
      name,
      hasQuantity: isSet(hasQuantity),
      currencies: currencyList ?? [],
    }),
  );

const replyIn = ({ optionId, quantity, optionCurrency: currency }: NonNullable<Listed['reply']>): Reply => ({
  optionId,
  quantity: readDecimal(quantity),
  currency,
});

/** The customer hears of each, also of those to which he can't reply here. */
export const eventsIn = ({ corporateEventList = [] }: Told): readonly Event[] =>
  corporateEventList.map(({ eventId = '', stockName, about, replyBy, ...told }) => ({
    eventId,
    stockName,
    about,
    replyBy,
    kind: lookUp(kinds, told.eventType, texts.otherKind),
    available: readDecimal(told.availableQuantity),
    options: optionsIn(told.optionList),
    reply: told.reply && replyIn(told.reply),
  }));
