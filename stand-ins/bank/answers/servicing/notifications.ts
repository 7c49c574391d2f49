/*
 * Shows and changes a customer's push settings, and words the messages that the phone receives.
 * Looking at the settings or enabling alerts opens them for the current flow; saving and disabling
 * are refused in a flow where that has not happened, and each of these steps answers with the
 * settings as they then stand. Messages are worded when they are read, and one view of them serves
 * the inbox, the push messages and the latest alert for a phone. Marketing offers are a separate
 * switch with its own services.
 */
import type Big from 'big.js';
import type { StepAnswer } from '#bank/calls';
import { getDateString } from '#base/dates';
import type { Answers, Call, FormCall, Visitor } from '#stand-ins/bank/answer';
import { alertsOf, type AlertType, isSimple, type Message, type Posted } from '#stand-ins/bank/books/alerts';
import { amountOf, decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { isKeptForLoan } from '#stand-ins/bank/books/securities-credit';
import type { Market } from '#stand-ins/bank/markets';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';
import { outOfOrder } from '#stand-ins/bank/steps';

/**
 * One card kind is enough to put a type into the card group. Types without any kind fall into the
 * other group.
 */
const groupOf = ({ kinds }: AlertType) => (kinds.includes('card') ? 'CC' : 'BK');

/** What has begun by looking at the settings may change them. */
const settingsIn = remember(() => ({ areOpen: false }));

function settings({
  customer,
  market,
  flow,
}: FormCall): StepAnswer<'setuppushnotification/manageAlerts', ''> {
  const alerts = alertsOf(customer);
  const offered = alerts.types().filter(isSimple);
  // Marks the flow for inSettings. Enabling alerts ends in this method too, so a customer who has
  // just registered the phone can save alerts in the same flow.
  settingsIn(flow).areOpen = true;
  return {
    // Older pages turn all alerts off, and leave the phone registered.
    pnStatus: alerts.phone && alerts.isOn ? 'PN_ENABLED' : 'PN_DISABLED',
    alerts: (['BK', 'CC'] as const).map((alertGroup) => ({
      alertGroup,
      alertInfo: offered
        .filter((type) => groupOf(type) === alertGroup)
        .map((type) => {
          // An undefined amount means that the type has no threshold, so the app is told that none
          // applies and gets no default.
          const amount = alerts.amountOf(type);
          return {
            id: type.code,
            name: type.name,
            description: type.help,
            isSubscribed: alerts.isSubscribed(type),
            isAmountApplicable: amount !== undefined,
            defaultAmount: amount && decimalText(amount, market.currency),
          };
        }),
    })),
  };
}

/**
 * Wraps a change so that it runs only after the settings were opened in the same flow. The answer
 * is built after the change and therefore shows its result.
 */
const inSettings = (change: (call: FormCall) => void) => (call: FormCall) => {
  if (!settingsIn(call.flow).areOpen) throw outOfOrder();
  change(call);
  return settings(call);
};

/** Reads "id|amount||id|amount||", or "id||id||" without amounts. All of it, or the request is refused. */
function entriesIn(text = '', pattern: RegExp): readonly (readonly [id: string, amount: string])[] {
  // matchAll skips what does not fit, so the matches are joined again and compared with the whole
  // text. "a|5||b|||" gives a with 5 and b with an empty amount, while "a|5||b" joins to "a|5||"
  // and is refused. A missing field counts as empty text and gives no entries.
  const entries = [...text.matchAll(pattern)];
  if (entries.map(([entry]) => entry).join('') !== text)
    throw new Refusal('BAD_ALERT', 'The bank cannot read these alerts.', { status: 400 });
  return entries.map(([, id = '', amount = '']) => [id, amount]);
}

function saveAlerts({ customer, market, fields }: FormCall): void {
  const alerts = alertsOf(customer);
  if (!alerts.phone) throw new Refusal('NO_PHONE', 'This phone is no longer registered for alerts.');
  const offered = alerts.types().filter(isSimple);
  // Searches only the types that the settings page offers. Removals also pass a group, because
  // each removal field belongs to one: a card alert named in the BK field is refused.
  const find = (id: string, group?: 'BK' | 'CC') => {
    const type = offered.find(({ code }) => code === id);
    if (!type || (group && groupOf(type) !== group))
      throw new Refusal('BAD_ALERT', 'The bank offers no such alert.');
    return type;
  };
  const added = entriesIn(fields['addedAlerts'], /([^|]+)\|([^|]*)\|\|/g).map(([id, amount]) => {
    const type = find(id);
    // The first amount only tells whether the type has a threshold at all. Where it has none, the
    // amount that was sent is not even read.
    return { type, amount: alerts.amountOf(type) && amountOf(amount, market.currency) };
  });
  const removedFrom = (group: 'BK' | 'CC', field: string) =>
    entriesIn(fields[field], /([^|]+)\|\|/g).map(([id]) => find(id, group));
  const removed = [
    ...removedFrom('BK', 'removedbkgroupAlerts'),
    ...removedFrom('CC', 'removedccgroupAlerts'),
  ];

  // All entries have been read and looked up by now, so one bad id refuses the request before any
  // subscription changes. Removals go first, so a type that is in both lists ends up subscribed.
  for (const type of removed) alerts.subscribe(type, false);
  for (const { type, amount } of added) {
    alerts.subscribe(type, true, market.currency);
    if (amount) alerts.tellFrom(type, amount);
  }
}

/**
 * Builds one sentence about the posting, and a second for the few types that have one. The sign of
 * the amount gives the direction: -50 on a card reads as 50 paid to the counterpart with the card,
 * and +50 as 50 from the counterpart. Zero counts as money coming in.
 */
function wordsOf(type: AlertType, { posting, balance, left }: Posted, market: Market): string {
  const { amount, account, counterpart, isPending } = posting;
  const { currency, name } = account;
  const textOf = (sum: Big) => moneyText(sum, currency, market);
  const money = textOf(amount.abs());
  // A card's debt is a negative balance, so the sign is turned round for the text: -300 reads as
  // owing 300.
  const since: Readonly<Record<string, string>> = {
    MiniStatement: ` Your balance is now ${textOf(balance)}.`,
    LowBalance: ` You have ${textOf(left)} left.`,
    CCBalanceExceeds: ` You owe ${textOf(balance.neg())} now.`,
    CCNearLimit: ` You have ${textOf(left)} left.`,
  };
  const isCard = account.kind === 'card';
  const arrival = isPending ? 'is on its way to' : 'has arrived in';
  const news = amount.lt(0)
    ? `${money} paid to ${counterpart} ${isCard ? 'with' : 'from'} your ${name}.`
    : `${money} from ${counterpart} ${isKeptForLoan(posting) ? 'is kept for your loan in' : arrival} your ${name}.`;
  return news + (since[type.code] ?? '');
}

/**
 * Customer number 7 and message 12 make the id 70012. Ids stay distinct between customers only
 * while message ids are below 10,000: message 10,012 of customer 7 would be 80012, the same as
 * message 12 of customer 8. The news is either finished text or a posting still to be put into
 * words.
 */
const messageView = ({ id, type, account, date, news }: Message, { customer, market }: Call) => ({
  // Two customers may share a phone, which knows messages by nothing else.
  id: Number(customer.number) * 10_000 + id,
  category: account.kind === 'card' ? 'card' : 'account',
  title: type.name,
  date: getDateString(date, 'd MMM yyyy'),
  message: typeof news === 'string' ? news : wordsOf(type, news, market),
});

const inbox = (call: Call) => ({
  notificationList: alertsOf(call.customer).messages.map((message) => messageView(message, call)),
});

/** As the push service calls them. */
const pushTypes: Readonly<Record<string, string>> = {
  DepositReceived: '10259',
  LowBalance: '12572',
  MiniStatement: '47',
  CheckCleard: '49',
  CardTransaction: '44',
  CCBalanceExceeds: '12573',
  CCPaymentDue: '12574',
  CCNearLimit: '45',
  OnlinePayment: '43',
  copsOffer01: '12575',
};

/** It comes only to a phone that is registered. */
function latestAlert({ customer, ...call }: Call<Visitor>) {
  if (!customer) return undefined;
  const { phone, messages } = alertsOf(customer);
  // Takes the first message as the latest, which relies on the list being kept newest first.
  const [latest] = messages;
  if (!phone || !latest) return undefined;
  const { id, title, message } = messageView(latest, { ...call, customer });
  // A type without an entry in the table still gives an alert, with its push type undefined.
  const type = pushTypes[latest.type.code];
  return { type, message, alertid: String(id), alerttitle: title, actID: latest.account.id };
}

const marketing = ({ customer }: Call) => ({ okToPushNotification: alertsOf(customer).hasOffers });

/** Push messages: what the phone has got, whether it gets any, and which. */
export const notifications: Answers = {
  ways: [
    { group: 'Services', label: 'Messages', key: 'PNINBOX', shows: 'Messages' },
    { group: 'Services', label: 'Choose your alerts', key: 'PNSETTINGS', shows: 'Push notifications' },
  ],
  rules: {
    functionsEligible: {
      isStaticPushAlertEnabled: true,
      showBankingAlerts: true,
      showCreditCardAlerts: true,
    },
  },
  markets: {
    HK: {
      functionsEligible: {
        disablePDFTnc: true,
        enableGroupingServicingNotification: true,
        isPushNotificationPDFEnable: true,
        isServiceNotificationEnabled: true,
      },
    },
  },
  visitors: { phone: { latestAlert } },
  forms: {
    'setuppushnotification/manageAlerts': { '': settings },
    'setuppushnotification/enableNotification': {
      '': protect('authentication/PNSettings_050', (call: FormCall) => {
        // All three changes come before the settings are read, so the answer already shows the
        // phone as registered and alerts as on.
        const alerts = alertsOf(call.customer);
        alerts.register(call.fields['deviceToken']);
        alerts.isOn = true;
        // One takes the other's place.
        alerts.hasTextMessages = false;
        return settings(call);
      }),
    },
    'setuppushnotification/disableNotification': {
      '': inSettings(({ customer }) => {
        // The reverse of enabling, except that isOn stays as it was. The status still becomes
        // PN_DISABLED, because it needs a registered phone as well.
        const alerts = alertsOf(customer);
        delete alerts.phone;
        alerts.hasTextMessages = true;
      }),
    },
    'setuppushnotification/saveAlerts': { '': inSettings(saveAlerts) },
    'setuppushnotification/fetchPsnInbox': { '': inbox },
  },
  phone: {
    /** What a push service would bring it. */
    pushMessages: inbox,
  },
  services: {
    'staticAlert/getStaticAlertData': marketing,
    'staticAlert/postStaticAlertData': (call) => {
      // Only the boolean true switches offers on. The text "true" or a missing value switches them
      // off.
      alertsOf(call.customer).hasOffers = call.body['okToPushNotification'] === true;
      return marketing(call);
    },
  },
};
