import * as rules from './action-rules';
import type { TagContext } from './context';
import type { Hit, Pair } from './sender';
import { getValueForOtpKey, otp } from './tags';
import type { Visit } from './visit';

type Place = Pick<Visit, 'appName' | 'isThin'>;

interface Action extends Place {
  /** Name of the link that the customer followed. */
  readonly link: string;
  /** What the tag has behind it. */
  readonly more?: string;
  readonly context: TagContext;
}

type Report = (action: Action) => readonly Pair[];

/**
 * Completes the tag of an action: an event and the name of a link, with "=" between. Some tags have a third part,
 * and some two entries of "key=value" with "||" between. An unknown event gives the link's name only.
 */
export function action(tag: string, context: TagContext, place: Place): Hit {
  const [event = '', link = '', more] = tag.split('=');
  return {
    kind: 'action',
    name: link,
    values: reports.get(event)?.({ ...place, link, more, context }) ?? [],
  };
}

/** Says which values to report. */
const tracked = (names: readonly string[]): Pair => [
  'linkTrackVars',
  names.map((name) => `contextData.${name}`).join(','),
];

const usual = tracked(['page_inter', 'pagename', 'evarPageName']);

/** What the tracker of a browser has to be told, and the phone knows. */
const inBrowser = ({ isThin }: Action, ...pairs: readonly Pair[]) => (isThin ? pairs : []);

/** The phone wants the page's name once, browsers report it twice. */
const onPage = (name: string | undefined, { isThin }: Action): readonly Pair[] => [
  ['pagename', isThin ? name : undefined],
  ['evarPageName', name],
];

const onPageBelow = (name: string, action: Action) => onPage(`${action.appName}|${name}`, action);

const anywhereReport: Report = (action) => [
  ['page_inter', action.link],
  ...onPage(action.context.currentPage, action),
  usual,
];

/** Events unlike all others. */
const special: Readonly<Record<string, Report>> = {
  investment_send_mail: (action) => [
    ['page_inter', action.link],
    ...inBrowser(action, tracked(['page_inter'])),
  ],
  lboEnabledDisabled: (action) => [
    ['page_inter', action.link],
    ...onPageBelow('Location Based Offers|ToggleButton', action),
    ...inBrowser(action, usual),
  ],
  digiPass_pageinter: (action) => [
    ['page_inter', action.link],
    ...inBrowser(action, ['pagename', action.more], ['evarPageName', action.more], usual),
  ],
  presignonCardActivationClick: ({ link, appName }) => [
    ['page_inter', link],
    ['evarPageName', `${appName}|Reg & Auth|Sign-On|Landing Page`],
    tracked(['pagename', 'evarPageName', 'page_inter']),
  ],
  pnttBetweenAccountsClick: ({ link, appName, context, isThin }) => [
    ['page_inter', link],
    ['evarPageName', `${appName}|Payment & Transfers|Landing`],
    ['self_serv_type', 'Payment & Templates:Bill Payment & Account Transfer:Financial'],
    ['self_serv_type_detail', `Between My Account|${context.pnttPaymentMode || 'Account Number'}`],
    ['self_serv', 'start'],
    isThin ? tracked(['page_inter', 'self_serv_type', 'self_serv_type_detail', 'self_serv']) : usual,
  ],
  risk_assess: ({ link, context }) => [
    ['risk_assess', firstValue(link)],
    ['risk_assess_type', context.otpType && getValueForOtpKey(otp, context.otpType)],
  ],
  self_serv: ({ link, more }) => [
    ['self_serv', firstValue(link)],
    ['self_serv_type', more],
  ],
  sign_on: ({ link, more }) => [
    ['sign_on', firstValue(link)],
    ['sign_on_error', more],
  ],
  campaign: ({ context: { pushCampaignType } }) => [
    ['campaign', pushCampaignType && `Push|${getAlertType(pushCampaignType)}`],
  ],
};

/** In a tag of two entries, the link's name runs on to the second entry's key. */
const firstValue = (link: string) => link.split('||')[0];

const getAlertType = (id: string): string => rules.campaigns[id] ?? 'Push Alert';

const each = <Row>(
  table: Readonly<Record<string, Row>>,
  report: (row: Row, action: Action) => readonly Pair[],
): [event: string, report: Report][] =>
  Object.entries(table).map(([event, row]) => [event, (action) => report(row, action)]);

const reports = new Map<string, Report>([
  ...each(rules.plain, (variable, { link }) => [[variable, link]]),
  ...each(rules.counted, (names, action) => [
    ['page_inter', action.link],
    ['events', 'event30'],
    ['linkTrackEvents', 'event30'],
    ...inBrowser(action, ['linkTrackVars', names]),
  ]),
  ...each(rules.pages, (page, action) => [['page_inter', action.link], ...onPageBelow(page, action), usual]),
  ...rules.anywhere.map((event) => [event, anywhereReport] as const),
  ...each(rules.government, (page, { link, appName, context }) => [
    ['page_inter', `${context.govPaymentType ?? ''}:${link}`],
    ['evarPageName', `${appName}|${page}`],
    usual,
  ]),
  ...each(rules.services, (service, action) => [
    [service.link, action.link],
    ['self_serv_type', service.type],
    ['self_serv_type_detail', action.isThin && service.detail ? action.context[service.detail] : undefined],
    ['self_serv', service.step],
    ...onPageBelow(service.page, action),
    tracked((action.isThin && service.trackedInBrowser) || service.tracked),
  ]),
  ...Object.entries(special),
]);
