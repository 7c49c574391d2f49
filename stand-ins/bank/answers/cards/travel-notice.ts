import { readDay, today } from '#base/days';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { checkNotLocked } from '#stand-ins/bank/books/abroad';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { isCredit } from '#stand-ins/bank/books/card-replacement';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Card } from '#stand-ins/bank/books/records';
import { cardsInUse } from '#stand-ins/bank/cards';
import { cardsOn } from '#stand-ins/bank/ledger';
import type { Market } from '#stand-ins/bank/markets';
import { describeDebitCard, masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

interface Place {
  readonly code: string;
  readonly name: string;
  readonly isRestricted?: boolean;
}

interface Notice {
  readonly noticeId: string;
  /** When it is lost or damaged, the one that takes its place goes along. */
  readonly card: Card;
  readonly travellers: readonly string[];
  readonly places: readonly Place[];
  readonly startDate: string;
  /** `openEnded`, or a day. */
  readonly endDate: string;
  readonly budget?: string;
}

/** Letters sort behind digits: such a trip ends later than any day. */
const openEnded = 'Open Ended';
const notices = remember((): Notice[] => []);

const countryNames = new Intl.DisplayNames('en', { type: 'region' });
const countries = (
  'AE AT AU BE BG BR CA CH CN CY CZ DE DK EG ES FI FR GB GE GR HK HR HU ID IE IL IN IS IT JP ' +
  'KP KR KZ MA MT MX MY NL NO NZ PL PT QA RO RS RU SE SG TH TR TW US VN ZA'
)
  .split(' ')
  .map((code): Place => ({ code, name: countryNames.of(code) ?? code, isRestricted: code === 'KP' }))
  .sort((one, other) => one.name.localeCompare(other.name));

/** Where customers travel at home, by country. The other markets are cities. */
const regions: Readonly<Record<string, readonly string[]>> = {
  RU: ['Kaliningrad', 'Kazan', 'Moscow', 'Novosibirsk', 'Saint Petersburg', 'Sochi', 'Vladivostok'],
};

function placesFrom({ name }: Market) {
  const country = name.slice(0, 2);
  return {
    countries: countries.filter(({ code }) => code !== country),
    states: (regions[country] ?? []).map((region): Place => ({ code: `${country}-${region}`, name: region })),
  };
}

/** Cards that work, each with those who hold it. */
function groupsOf(customer: Customer) {
  const { books, name } = customer;
  const debitCards = books.debitCards.filter(({ status }) => status === 'active');
  return [...cardsInUse({ customer }), ...debitCards].map((card) => {
    const own = { cardMember: name, cardNumber: masked(card) };
    const holders = isCredit(card) ? cardsOn(card) : [];
    return { card, holders: holders.length > 0 ? holders : [own] };
  });
}

const describe = (card: Card) => ({
  cardNo: card.number,
  cardName: isCredit(card) ? card.name : describeDebitCard(card).accountName,
  cardMaskedNo: masked(card),
  currency: currencyOf(card),
});

const currencyOf = (card: Card) => (isCredit(card) ? card : card.account).currency;

function groupOf({ customer, fields }: FormCall) {
  const group = groupsOf(customer).find(({ card }) => card.number === fields['CardNum']);
  if (!group) throw new Refusal('NO_SUCH_CARD', 'You cannot travel with this card at present.');
  return group;
}

/** Trips that are over are of no interest. */
const listed = ({ customer }: Call) => ({
  notices: notices(customer)
    .filter(({ endDate }) => endDate >= today())
    .map((notice) => ({ ...notice, card: describe(notice.card) })),
});

const isDay = (text: string) => readDay(text, 'YYYY-MM-DD') === text;

function chooseCard({ customer }: FormCall) {
  const cardList = groupsOf(customer).map(({ card }) => ({ travelCardList: [describe(card)] }));
  if (cardList.length === 0) throw new Refusal('NO_CARD', 'You have no card that you could take along.');
  return { raceFlag: 'N', travelNotifyList: [{ cardList }] };
}

/** Each with his own card. */
function chooseTravellers(call: FormCall) {
  const { card, holders } = groupOf(call);
  const cardList = holders.map(({ cardMember: name, cardNumber: cardMaskedNo }) => ({
    travelCardList: [{ ...describe(card), cardMaskedNo }],
    travelNameList: [{ name }],
  }));
  return { travelNotifyList: [{ cardList }] };
}

/** By what the customer does. */
const steps = {
  '': listed,
  confirm(call: FormCall) {
    notices(call.customer).push(read(call));
    return listed(call);
  },
  delete(call: FormCall) {
    const all = notices(call.customer);
    const place = all.findIndex(({ noticeId }) => noticeId === call.fields['noticeId']);
    if (place < 0) throw new Refusal('NO_SUCH_NOTICE', 'This trip has been deleted already.');
    all.splice(place, 1);
    return listed(call);
  },
};

/** Refuses a notice that no form of the app can have sent, and one for a card that is elsewhere then. */
function read(call: FormCall): Notice {
  const { customer, market, fields } = call;
  const { card, holders } = groupOf(call);
  const known = placesFrom(market);
  const travellers = (fields['travellers'] ?? '').split(';');
  const places = (fields['places'] ?? '')
    .split(';')
    .map((code) => [...known.countries, ...known.states].find((place) => place.code === code));
  const { startDate = '', endDate = '', budget, raceFlag } = fields;
  const isSound =
    raceFlag === 'N' &&
    travellers.every((name) => holders.some(({ cardMember }) => cardMember === name)) &&
    places.every((place) => place && !place.isRestricted) &&
    isDay(startDate) &&
    startDate >= today() &&
    (isDay(endDate) || endDate === openEnded) &&
    endDate >= startDate;
  if (!isSound) throw new Refusal('BAD_NOTICE', 'Please check where and when you travel.', { status: 400 });
  const overlaps = notices(customer).some(
    (other) => other.card === card && other.startDate <= endDate && startDate <= other.endDate,
  );
  if (overlaps) throw new Refusal('TRAVEL_DATES_CONFLICT', 'This card is on another trip at that time.');
  checkNotLocked(card, { from: startDate, to: endDate });
  return {
    noticeId: customer.books.newId(),
    card,
    travellers,
    places: places.filter((place) => place !== undefined),
    startDate,
    endDate,
    budget: budget ? decimalText(amountOf(budget, currencyOf(card)), currencyOf(card)) : undefined,
  };
}

const citiesOnly = { legacy: { maximumNumberOfTNT: { isDomesticAllowed: 'false' } } };

/** Customers say where and until when they travel with a card. */
export const travelNotice: Answers = {
  ways: [
    {
      group: 'Cards',
      label: 'Travel notices',
      key: 'TRAVELNOTICE',
      isLegacy: true,
      shows: 'Travel notices',
    },
  ],
  markets: { HK: citiesOnly, SG: citiesOnly },
  forms: {
    'travelNotify/ktro_common_noForm': steps,
    'addCardTravelNotify/ktro_common_noForm': { '': chooseCard },
    'nameTravelNotify/ktro_common_noForm': { getNameTravelNotify: chooseTravellers },
    'travelSelectCountry/ktro_common_noForm': { '': ({ market }) => placesFrom(market) },
  },
  pages: {
    travelNotify: { action: 'QXZ/travel/notices.action' },
    addCardTravelNotify: { action: 'QXZ/travel/cards.action' },
    nameTravelNotify: { action: 'QXZ/travel/names.action' },
    travelSelectCountry: { action: 'QXZ/travel/countries.action' },
  },
};
