/*
 * Runs the tagging API with its real modules and watches the three ways out: the phone's
 * functions, the page's own tracker and `fetch`. Each test opens a fresh app with its market
 * rules, tags, lets faked time pass and then looks at what was sent. The order matters: globals
 * and rules have to be in place before the app is opened, and `pass` has to run before anything is
 * expected, because reports are completed asynchronously.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';

/**
 * The keys are the global names under which `beforeEach` installs them. Page views arrive at the
 * first, links and errors at the second.
 */
const phone = { siteCatalystCallState: vi.fn(), siteCatalystCallAction: vi.fn() };
/**
 * The parameter is declared so that the address of the last call can be read back with its type.
 */
const fetch = vi.fn((_address: string) => Promise.resolve(new Response()));

/** Opens the app with these rules, at five past nine on a Sunday. */
async function openApp(rules: Record<string, string> = {}) {
  // Months count from zero, so 2 is March. The clock has to be set before the app is opened,
  // because opening it begins the visit. The first test expects this moment as "9:5" and day 0.
  vi.setSystemTime(new Date(2026, 2, 1, 9, 5));
  // The visit is kept in a variable of the module and begun just once. Without the reset, a second
  // `openApp` would go on with the first visit and its rules.
  vi.resetModules();
  loadRecord({
    sitecatalystEnableFlag: 'true',
    currentBusinessId: 'VURIR',
    siteCatalystUserRole: 'customer',
    siteCatalystAccount: 'suite',
    ...rules,
  });
  // Imported here and not at the top, so that it is loaded anew after the reset and finds the
  // rules in place.
  const { createSiteCatalystAPI } = await import('./analytics');
  return createSiteCatalystAPI();
}

/** Lets this much time go by, or all that anybody waits for, until the tags are through. */
async function pass(milliseconds?: number): Promise<void> {
  // Compared with undefined, so that 0 would count as a time and not as "all".
  if (milliseconds === undefined) vi.runAllTimers();
  else vi.advanceTimersByTime(milliseconds);
  // A report loads its rules by a dynamic import that may start in a timer's callback. So the
  // timers go first, and this then waits for the import and the sending behind it.
  await vi.dynamicImportSettled();
}

beforeEach(() => {
  // Has to precede `openApp`, which sets the faked clock.
  vi.useFakeTimers();
  localStorage.clear();
  vi.stubGlobal('KTCoreApp', { getCurrentLocale: () => 'en' });
  vi.stubGlobal('fetch', fetch);
  Object.entries(phone).forEach(([name, operation]) => vi.stubGlobal(name, operation));
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('(iPhone; CPU iPhone OS 17_4 like Mac OS X)');
});

// Taking away the stubbed globals also removes the tracker `s`, without which the last test
// reports by `fetch`. Clearing the mocks forgets their calls but keeps what they do, so `fetch`
// goes on answering.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

it('gives the phone a page view in the order that it knows, with the time at which the visit began', async () => {
  const api = await openApp();
  // Moves on to Monday afternoon after the visit began; the report must still carry Sunday's hour
  // and day.
  vi.setSystemTime(new Date(2026, 2, 2, 17));
  api.addToSiteCatalyst(
    'pageName=Cards|Activation|Start||site_section2=Cards||site_section3=Activation||pagecat=cards' +
      '||self_serv_type_detail=Activate Cards:<<# of cards>>||reg_step=1||self_serv=start||enrol_type=new',
  );
  // What pages tell before the tag leaves still counts.
  Object.assign(api, { customerID: 'C-1', brandType: 'solvane', crdaNumberOfCards: '2', lobType: 'cards' });
  // One millisecond short of the default delay, so the fields set just above are in place before
  // the tag is completed.
  await pass(999);
  expect(phone.siteCatalystCallState).not.toHaveBeenCalled();
  await pass(1);
  // Splitting keeps the order, which differs from that of the tag. Sections build on each other,
  // "Cards" then "Cards|Activation", and the placeholder for the number of cards has become 2.
  expect(phone.siteCatalystCallState.mock.lastCall?.[0].split('||')).toEqual([
    'self_serv_type_detail=Activate Cards: 2',
    'pageName=VU MobileApp|Cards|Activation|Start',
    'site_section1=VU MobileApp',
    'site_section2=VU MobileApp|Cards',
    'site_section3=VU MobileApp|Cards|Activation',
    'user_id=C-1',
    'dash_mode=standard',
    'login_status=prospect',
    'hour=9:5',
    'day=0',
    'language=English',
    'new_repeat=New',
    'platform=iOS Mobile App',
    'os_version=iOS 17.',
    'country=VU',
    'site_name=VUMobileiOSThick',
    'screen_pos=Portrait',
    'cust_type=Solvane',
    'pagecat=cards',
    'reg_step=1',
    'self_serv=start',
    'lob=cards',
    'enrol_type=new',
  ]);
});

it('waits as long as it is told, and a second where that is no time at all', async () => {
  const api = await openApp();
  api.addToSiteCatalyst('pageName=Soon', 300);
  // A delay of 0 is falsy and falls back to 1000, so after 300 milliseconds just the first tag is
  // out; the next 700 complete the second.
  api.addToSiteCatalyst('pageName=Later', 0);
  await pass(300);
  expect(phone.siteCatalystCallState).toHaveBeenCalledOnce();
  await pass(700);
  expect(phone.siteCatalystCallState).toHaveBeenCalledTimes(2);
});

it('knows which pages the device has seen before', async () => {
  const api = await openApp();
  // The last two tags have no `new_repeat` and count as the same page although their names differ:
  // A is "New", B is "Repeat".
  for (const tag of ['new_repeat=a', 'new_repeat=a', 'new_repeat=b', 'pageName=A', 'pageName=B']) {
    api.addToSiteCatalyst(tag);
  }
  await pass();
  const seen = phone.siteCatalystCallState.mock.calls.map(([text]) => /new_repeat=(\w+)/.exec(text)?.[1]);
  expect(seen).toEqual(['New', 'Repeat', 'New', 'New', 'Repeat']);
});

it('reports nothing, and remembers nothing, where the market does not want it or there is no tag', async () => {
  const silent = await openApp({ sitecatalystEnableFlag: 'false' });
  silent.addToSiteCatalyst('pageName=A');
  silent.addToSiteCatalystNonPageTracking('optIn=Yes');
  silent.addToSiteCatalystErrorTracking('E1', 'broken');
  const api = await openApp();
  // Tagging is on in this second app, so these calls are stopped by the missing text and not by
  // the flag.
  api.addToSiteCatalyst(undefined);
  api.addToSiteCatalystNonPageTracking('');
  api.addToSiteCatalystErrorTracking('E1', '');
  await pass();
  expect(phone.siteCatalystCallState).not.toHaveBeenCalled();
  expect(phone.siteCatalystCallAction).not.toHaveBeenCalled();
  expect(localStorage.getItem('')).toBeNull();
});

it('keeps texts of the server from looking like further values', async () => {
  const api = await openApp();
  // The error becomes the text "Error: a=1||user_id=2|". Equals signs are dropped, the double bar
  // shrinks to one and the last bar goes, so that no second entry can be read from it.
  api.addToSiteCatalystErrorTracking('E1', new Error('a=1||user_id=2|'));
  await pass();
  expect(phone.siteCatalystCallAction).toHaveBeenCalledWith('cust_error', 'cust_error=E1|Error: a1|user_id2');
});

it('never fails for the page that tags', async () => {
  const api = await openApp();
  // Throws once, inside the report, which catches it and logs. The single call expected below
  // shows that the tag isn't tried again.
  phone.siteCatalystCallAction.mockImplementationOnce(() => {
    throw new Error('no phone');
  });
  api.addToSiteCatalystNonPageTracking('optIn=Yes');
  await pass();
  expect(phone.siteCatalystCallAction).toHaveBeenCalledOnce();
});

it("sends by the page's tracker, where there is one", async () => {
  const sent: unknown[] = [];
  const contextData: Record<string, string> = {};
  // Copies the values at the time of the call, since later tags change the same object. Empty ones
  // are left out, so a value cleared after an earlier tag doesn't show.
  const values = () => Object.fromEntries(Object.entries(contextData).filter(([, value]) => value));
  const send = (...call: unknown[]) => sent.push([...call, values()]);
  const tracker = { contextData, t: () => send('page'), tl: send };
  vi.stubGlobal('s', tracker);
  const api = await openApp({ isThin: 'true' });
  api.addToSiteCatalystNonPageTracking('access_WebVersion=Web');
  await pass();
  expect(tracker).toMatchObject({
    events: 'event30',
    linkTrackEvents: 'event30',
    linkTrackVars: 'contextData.page_inter,events',
  });
  api.addToSiteCatalystErrorTracking('E1', 'broken');
  api.addToSiteCatalyst('pageName=Offers');
  await pass();
  // The error's entry has no `page_inter`, though the link before it set one on the same tracker.
  expect(sent).toEqual([
    [true, 'o', 'Web', null, 'navigate', { page_inter: 'Web' }],
    [true, 'o', 'cust_error', null, 'navigate', { cust_error: 'E1|broken' }],
    ['page', expect.objectContaining({ pagename: 'VU MobileApp|Offers', platform: 'Mobile Web' })],
  ]);
  expect(fetch).not.toHaveBeenCalled();
});

it('reports from a browser by itself, each time only what belongs to the tag', async () => {
  const api = await openApp({ isThin: 'true', siteCatalystTrackingServer: 'tags.example' });
  const sent = () => {
    // If nothing was fetched, the empty address makes `URL` throw and the test fails.
    const { origin, pathname, searchParams } = new URL(fetch.mock.lastCall?.[0] ?? '');
    return { address: origin + pathname, ...Object.fromEntries(searchParams) };
  };
  const address = 'https://tags.example/tags/suite';
  api.addToSiteCatalyst('pageName=Offers||site_section2=Offers');
  await pass();
  expect(sent()).toMatchObject({
    address: `${address}/page`,
    name: 'VU MobileApp|Offers',
    pagename: 'VU MobileApp|Offers',
    platform: 'Mobile Web',
    device_version: 'Thin iOS',
    site_name: 'VUMobileThin',
  });
  api.addToSiteCatalystNonPageTracking('access_WebVersion=Web');
  await pass();
  const link = { address: `${address}/action` };
  // An exact comparison: nothing of the page view before it may remain, and the lists that tell a
  // tracker what to take aren't part of the address.
  expect(sent()).toEqual({ ...link, name: 'Web', events: 'event30', page_inter: 'Web' });
  api.addToSiteCatalystNonPageTracking('noThanksClick=No');
  await pass();
  const page = 'VU MobileApp|App Rating|Landing';
  expect(sent()).toEqual({
    ...link,
    name: 'No',
    page_inter: 'No',
    pagename: page,
    evarPageName: page,
  });
  expect(phone.siteCatalystCallAction).not.toHaveBeenCalled();
});
