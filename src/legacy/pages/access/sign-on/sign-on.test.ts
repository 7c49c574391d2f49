/*
 * Drives the sign-on page as a customer would, against a scripted bank, and checks what is sent,
 * what is shown and what state is left behind. A test usually queues the bank's replies in order,
 * draws the page, types, and clicks through signOn, which waits until things have settled. The
 * record, the signon object, the app mode and the document are shared by the tests, so beforeEach
 * sets them up again. Replies and record settings must be in place before the step that reads
 * them, and the fields exist only after drawSignOn.
 */
import { session } from '#base/session';
import type { InterruptedCall } from '#legacy/runtime/flow/form-flow';
import { Sandbox } from '#legacy/runtime/page/hub';
import { cancelPopup } from '#legacy/runtime/page/popup';
import { customerProfile } from '#legacy/runtime/profile/profile';
import { scriptBank, settled, withoutStepUp } from '#legacy/testing/bank';
import { beforeEach, expect, it, vi } from 'vitest';
import { extendRecord, KT } from '#legacy/record/record';
import { appMode, appModes, setAppMode } from '#legacy/runtime/session/mode';
import { loadRecord } from '#legacy/testing/record';
import { pages } from '#legacy/toolkit/pages';
import '#legacy/toolkit/toolkit';
import { setDeepDropElements } from './deep-drop';
import { changeLanguageClick } from './links';
import { drawSignOn, record } from './pages';
import { signon } from './signon';
import { rememberedIds, rememberUserIdList, setSelectedUIDstatus, storeRememberedIds } from './users';

/**
 * It has no errorMsg, so by itself it puts no text on the page. A test that looks for one adds it.
 */
const refusal = { status: 'error', errorCode: 'WRONG' } as const;
/**
 * Even an empty accountClusters counts as present, so welcome goes ahead without asking for the
 * account summary.
 */
const welcome = { appMode: '3', welcomeMessage: { userName: 'Robin' }, accountClusters: [] };

let bank: ReturnType<typeof scriptBank>;

/**
 * The cast hides a null: an id that is not on the page fails at its first use.
 */
const field = (id: string) => document.getElementById(id) as HTMLInputElement;
/**
 * Gives false for a hidden area and its text for a visible one, so a single comparison checks
 * both.
 */
const shown = (id: string) => !field(id).classList.contains('displayNone') && field(id).textContent;

/**
 * The events come in the browser's order. The first lets the page empty a masked user id, and the
 * last hands the new value to typeUserId, so leaving either out would test another path.
 */
function type(id: string, text: string): void {
  field(id).dispatchEvent(new InputEvent('beforeinput', { bubbles: true }));
  field(id).value = text;
  field(id).dispatchEvent(new InputEvent('input', { bubbles: true }));
}

async function signOn(password = 'Quenlo2026'): Promise<void> {
  type('password', password);
  field('signonbutton').click();
  await settled();
}

beforeEach(() => {
  localStorage.clear();
  // A popup left open by the test before would otherwise be found by this one.
  cancelPopup();
  loadRecord();
  extendRecord({ ...record, rememberUserIdList });
  withoutStepUp();
  bank = scriptBank({ page_name: 'authenticate' }, { page_name: 'changeLanguage' });
  KT.DeepLinkParams = {};
  // The signon object lives as long as the module, and would carry the last test's user id into
  // the next.
  signon.userId = '';
  setAppMode(appModes.beforeSignOn);
  // The sign-on page starts as the active one, because welcome turns to the accounts only from
  // there.
  document.body.innerHTML =
    '<div data-role="page" id="kettro-SignOn" class="ui-page-active"><div id="signonPageTarget"></div></div>' +
    '<div data-role="page" id="kettro-account-summary"></div>';
});

// "short" has 5 characters, one too few, and "a.very.long.name" has 16, one too many. The password
// "x" is too short as well, yet the message is about the user id, which shows that it is checked
// first.
it.each([
  ['', 'x', 'Enter your User ID'],
  ['demo', 'short', 'Passwords must be at least 6 characters.'],
  ['a.very.long.name', 'x', 'User ID entered should be having maximum of 15 characters'],
  ['two words', 'x', 'User ID entered should be having valid characters'],
])('sends nothing for the user id %j and the password %j', async (userId, password, message) => {
  drawSignOn();
  type('username', userId);
  await signOn(password);
  expect(shown('signonValidationErrordiv')).toBe(message);
  expect(bank.sent).toEqual([]);
});

it('signs a remembered customer on, whose user id only the bank gets to see', async () => {
  storeRememberedIds(['Demo']);
  // Being in the list is not enough: the active user id is what the page is drawn with.
  setSelectedUIDstatus('activeUserID', 'Demo');
  // The markup in the message must come out as plain text, since showRefusal puts it in as text
  // and not as HTML.
  bank.replies({ ...refusal, errorMsg: 'No <b>Demo</b>' }, welcome);
  drawSignOn();
  expect(field('username').value).toBe('D••o');

  await signOn('wrong-1');
  expect(shown('Signonerrordiv')).toBe('No <b>Demo</b>');
  // A refusal empties the password, so signOn types it anew each time.
  expect([appMode(), field('password').value]).toEqual([appModes.beforeSignOn, '']);

  await signOn();
  expect([appMode(), pages.activePage?.id]).toEqual([appModes.signedOn, 'kettro-account-summary']);
  // The field shows "D••o" throughout, but both requests carry the full user id.
  expect(bank.sent).toMatchObject([
    { username: 'Demo', userid: 'Demo', password: 'wrong-1', signedInFlag: 'false', hardwareBacked: 'false' },
    { username: 'Demo', userid: 'Demo', password: 'Quenlo2026' },
  ]);
  expect(rememberUserIdList.loggedUsers().get('Demo')).toBe('Robin');
});

// The first reply counts as signed on through its transID. The empty one has no mode at all, so
// goOn doubts the sign-on until the account summary answers with success.
it.each([{ transID: 'accsummary' }, {}])(
  'gets the accounts of a customer whom the bank lets in without them: %j',
  async (reply) => {
    const accountClusters = [{ catagoryCode: '1' }];
    // Kept before the stub replaces it, so that all requests but the one for the account summary
    // still get the scripted replies.
    const scripted = fetch;
    vi.stubGlobal('fetch', (address: string, request: RequestInit) =>
      address.includes('accountSummary')
        ? Promise.resolve(Response.json({ status: 'success', accountClusters }))
        : scripted(address, request),
    );
    bank.replies(reply);
    drawSignOn();
    type('username', 'demo');
    await signOn();
    // For the empty reply, the state "customer" also shows that the doubt has been lifted again.
    expect([appMode(), session.state]).toEqual([appModes.signedOn, 'customer']);
    expect(customerProfile()).toMatchObject({ accountClusters });
  },
);

it('signs on who stands in the field, whoever has tried his finger since', async () => {
  drawSignOn();
  type('username', 'kim');
  // Typing has put "kim" here. Overwriting it afterwards sets the shared value against the field,
  // and the field must win.
  signon.userId = 'demo';
  await signOn();
  expect(bank.sent).toMatchObject([{ username: 'kim', userid: 'kim' }]);
});

it('tells a customer that his password runs out soon, before anything else', async () => {
  const showOptionalUpgrade = vi.fn();
  KT.accsummary = { ...KT.accsummary, showOptionalUpgrade };
  bank.replies({ ...welcome, errorMsg: 'Your password runs out in 3 days.' });
  drawSignOn();
  type('username', 'demo');
  await signOn();
  expect(document.getElementById('commonPopup')?.textContent).toContain('runs out in 3 days');
  // The upgrade belongs to leadOn, which runs only once the popup's button has been pressed.
  expect(showOptionalUpgrade).not.toHaveBeenCalled();
  document.getElementById('popLeftBtn')?.click();
  expect(showOptionalUpgrade).toHaveBeenCalled();
});

it.each([
  { answer: ['true', '', 'false'], isWarned: true },
  { answer: ['true', '', 'true'], isWarned: false },
  // The phone doesn't look after it.
  { answer: ['false', '', 'false'], isWarned: false },
])('warns of a phone that says it is not safe: $answer', async ({ answer, isWarned }) => {
  loadRecord({ halvaroSplitSignon: 'true', isThin: 'false' });
  // The answer comes back over the hub and not as a return value. The stub must stand before the
  // page is drawn, and the test looks for the warning only after things have settled.
  vi.stubGlobal('isCFCAenabled', () => new Sandbox().publish('isCFCAenabledCallback', answer));
  drawSignOn();
  await settled();
  expect(document.querySelector('#commonPopup[open]') !== null).toBe(isWarned);
});

// The first reply has no mode, so the account summary is asked for and brings no profile. The
// second has a mode that is not a customer's, so goOn refuses without asking.
it.each([
  { transID: 'somethingElse' },
  // Only the container has a page for it.
  { transID: 'codeEntry', appMode: '1' },
])('lets nobody in on a reply that is merely no refusal: $transID', async (reply) => {
  bank.replies(reply);
  drawSignOn();
  type('username', 'demo');
  await signOn();
  // shown gives false for a hidden area, so any string here means that a message is visible.
  expect([appMode(), shown('Signonerrordiv')]).toEqual([appModes.beforeSignOn, expect.any(String)]);
  // The bank may have let him in all the same: whoever comes next must not find himself in that session.
  expect(session.state).toBe('signOffUnheard');
});

it('asks for a yes to new terms, whatever the bank calls that step', async () => {
  bank.replies({ transID: 'TNC100', appMode: '1' }, welcome);
  drawSignOn();
  type('username', 'demo');
  await signOn();
  expect(document.querySelector('#commonPopup[open] h2')?.textContent).toBe('Our terms have changed');
  // The right button says yes, and that sends the next step of the same flow. The second scripted
  // reply then lets the customer in.
  document.getElementById('popRightBtn')?.click();
  await settled();
  expect(bank.sent[1]).toMatchObject({ _eventId: 'authOTPPreProcessAgree', agree: 'Y' });
  expect(appMode()).toBe(appModes.signedOn);
});

it('doubts a sign-on whose code has brought no reply, until the bank lets the customer in', async () => {
  const asked: InterruptedCall[] = [];
  // Stands in for the step-up: it keeps the interrupted call, so that the test itself can answer
  // with a code and carry on.
  KT.mfa.mfaUserFlowChecks = (_, call) => void (call && 'answer' in call && asked.push(call));
  // Used up in order: the request for a code, a lost reply to the first submit, and the welcome to
  // the second.
  bank.replies({ transID: 'code' }, new Error('lost'), welcome);
  drawSignOn();
  type('username', 'demo');
  await signOn();
  const submit = () => asked[0]?.answer('submit', () => Promise.resolve({ otpQuestionText: '246810' }));
  await submit();
  expect(session.state).toBe('signOffUnheard');

  const reply = await submit();
  // Handing the reply on is the step-up's part. Until goOn gets it, nobody is welcomed.
  if (reply) asked[0]?.goOn(reply);
  await settled();
  expect(session.state).toBe('customer');
});

it.each([
  { rules: {}, links: [false, false] },
  { rules: { thirdPartyOptionVisible: 1 }, isPreLoginFxRateFlow: 'true', links: [true, true] },
])('shows terms and exchange rates where the market wants it so: $links', ({ links, rules, ...more }) => {
  // The row's rules come last and override the 0, so only the second row shows the terms. The
  // address for the rates is there in both rows, which shows that an address alone brings no link.
  const tAndCRuleKeys = { thirdPartyOptionVisible: 0, thirdPartyURL: '/terms', ...rules };
  loadRecord({ tAndCRuleKeys, FXRatesLink: '/rates', ...more });
  drawSignOn();
  const isThere = (id: string) => document.getElementById(id) !== null;
  expect([isThere('signonTandClink'), isThere('signonExchangeRates')]).toEqual(links);
});

it.each([
  ['false', ['forgotCred']],
  ['true', ['forgotUid', 'forgotPwd']],
])('has a link for each forgotten credential, or one for both: %s', (showForgotCredSeparateLink, ids) => {
  signon.forgotCredLinkCall = vi.fn();
  Object.assign(KT.getSignonRules().showExternalForgotCredRule, { showForgotCredSeparateLink });
  drawSignOn();
  // The ids are compared in page order, and an extra link whose id begins with "forgot" would fail
  // the test too.
  expect([...document.querySelectorAll('[id^=forgot]')].map(({ id }) => id)).toEqual(ids);
});

/**
 * Exactly as many as the list holds, so there is no room for "demo".
 */
const ten = Array.from({ length: 10 }, (_, index) => `user-${index}`);

// A known id keeps its place and takes the new letter case: "DEMO" becomes "demo" at the front. A
// full list stays as it is, and nobody is pushed out. Without the tick remember never runs, so
// isLastSelected stays empty instead of "false".
it.each([
  { known: ['kim'], wants: true, after: ['kim', 'demo'], wasKnown: 'false' },
  { known: ['kim'], wants: false, after: ['kim'], wasKnown: '' },
  { known: ['DEMO', 'kim'], wants: true, after: ['demo', 'kim'], wasKnown: 'true' },
  { known: ten, wants: true, after: ten, wasKnown: 'false' },
])('remembers "demo" beside $known: $wants', async ({ known, wants, after, wasKnown }) => {
  storeRememberedIds(known);
  bank.replies(refusal, welcome);
  drawSignOn();
  type('username', 'demo');
  if (wants) document.querySelector<HTMLElement>('.rememberUserIDcheck')?.click();
  await signOn('wrong-1');
  // A refused sign-on leaves the list alone, because submitUserID runs only from welcome.
  expect(rememberedIds()).toEqual(known);
  await signOn();
  expect(rememberedIds()).toEqual(after);
  expect(rememberUserIdList.getSelectedUIDstatus('isLastSelected')).toBe(wasKnown);
});

it.each([
  { transID: 'resetPassword', appMode: '1' },
  { transID: 'mfaenterOTP', defaultMfa: '2' },
])('asks about the session elsewhere first, and then for what stands there: $transID', async (next) => {
  const showSignonResetPasswordView = vi.fn();
  const signonResetPasswordView = vi.fn(() => ({ showSignonResetPasswordView }));
  Object.assign(KT, { signonResetPasswordView });
  const checks = vi.spyOn(KT.mfa, 'mfaUserFlowChecks');
  // The first reply already names what comes next, and the second brings little more than a new
  // key. endOtherSession has to put the two together.
  bank.replies(
    { status: 'error', errorCode: 'MULTILOGINERROR', errorMsg: 'Here?', fek: 'k1', ...next },
    { fek: 'k2' },
  );
  drawSignOn();
  type('username', 'demo');
  await signOn();
  // The reset named in the first reply must wait until the customer has agreed to end the other
  // session.
  expect(signonResetPasswordView).not.toHaveBeenCalled();
  document.getElementById('popRightBtn')?.click();
  await settled();
  // What comes next is taken from the first reply, while status, errorCode and fek are those of
  // the second. Had the old ones won, the merged reply would still read as a refusal with the key
  // "k1".
  expect(checks.mock.lastCall?.[0]).toMatchObject({
    ...next,
    status: 'success',
    errorCode: '0000',
    fek: 'k2',
  });
  // Only the row for the reset has an appMode, so this expects one call there and none for the
  // code.
  expect(showSignonResetPasswordView).toHaveBeenCalledTimes(next.appMode ? 1 : 0);
});

it('ends the session elsewhere, and goes on with what the bank has said before and since', async () => {
  const asks = {
    status: 'error',
    errorCode: 'MULTILOGINERROR',
    fek: 'k1',
    fekName: 'key',
  } as const;
  bank.replies({ ...asks, customerID: 'C-1' }, { ...welcome, fek: 'k2' });
  drawSignOn();
  type('username', 'demo');
  await signOn();
  expect(appMode()).toBe(appModes.beforeSignOn);

  document.getElementById('popRightBtn')?.click();
  await settled();
  // Compared in full, so the user id and password must not be sent again. The key "k1" travels
  // under the name that fekName gave it.
  expect(bank.sent[1]).toEqual({
    page: 'authenticate',
    _eventId: 'terminatePrevSessionAndContinue',
    _fekName: 'key',
    key: 'k1',
  });
  // customerID comes only from the first reply and the greeting only from the second, so both must
  // have reached the profile.
  expect(customerProfile()).toMatchObject({ customerID: 'C-1', welcomeMessage: welcome.welcomeMessage });
  // The mark that stays set keeps offerRating from showing its prompt after this sign-on.
  expect([appMode(), signon.checkflowForAppRate]).toEqual([appModes.signedOn, true]);
});

it.each([
  { link: {}, request: 'false', isKept: true },
  { link: { isDeepLinkLaunch: true, DeepModule: 'Account Summary' }, request: 'false', isKept: false },
  { link: { isDeepLinkLaunch: true, DeepModule: 'ADA' }, request: 'true', isKept: true },
])('has the bank lead to the module of $link: $request', ({ link, request, isKept }) => {
  const clearDeepParms = vi.fn();
  KT.util = { ...KT.util, clearDeepParms };
  KT.DeepLinkParams = link;
  drawSignOn();
  // Needs the drawn page, because it fills the isDeepLinkReq field there.
  setDeepDropElements();
  expect(field('isDeepLinkReq').value).toBe(request);
  // Only the link to the account summary is dropped. Having no link at all clears nothing either.
  expect(clearDeepParms).toHaveBeenCalledTimes(isKept ? 0 : 1);
});

// With one language besides English, a popup in that language opens and the bank is not asked.
// With two there is a choice to make, so the page of languages is fetched and no popup is open.
it.each([
  { languages: { en: 'English', ru: 'Русский' }, heading: 'Русский', calls: [] },
  {
    languages: { en: 'English', ru: 'Русский', pl: 'Polski' },
    heading: undefined,
    calls: ['changeLanguage'],
  },
])('offers another language than English of $languages', async ({ languages, heading, calls }) => {
  vi.useFakeTimers();
  Object.assign(KT, { getListfromLanguagePrefList: () => languages, getCurrentLocale: () => 'en' });
  changeLanguageClick();
  // Runs what is due within 100 milliseconds at once, so the test need not wait for it. The clock
  // must be faked before the click, or a timer set by it would be a real one.
  vi.advanceTimersByTime(100);
  vi.useRealTimers();
  await settled();
  expect(document.querySelector('#commonPopup[open] h2')?.textContent).toBe(heading);
  expect(bank.sent.map(({ page }) => page)).toEqual(calls);
});
