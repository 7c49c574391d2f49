/*
 * Builds what analytics hear of the lounge: the views of its pages and sheets, and the taps on
 * them. Names grow from loungeName, which puts in the word for the customer's segment, and most
 * pass through withCountryCode. The class's helpers add "Events|" or the flow, then hand over to
 * view for a page or tap for a button. The pages of the manager have a fixed name instead.
 */
import type { CommonService } from '#core/market/common-service';
import { segments } from '#core/market/segments';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { cta, pageView, withCountryCode } from '#lumora/builders';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { loungeSegment } from './segment';
import { managerText } from './texts';

type Fields = Parameters<typeof pageView>[1];

/**
 * Needs a word for each segment that loungeSegment can return; one added there must be added here
 * too.
 */
const words = { [segments.premium]: 'Velgrave', [segments.privateClient]: 'Pellander Client' };

/** The lounge's pages are named after the customer's segment; for those of other segments that word is missing. */
export function loungeName(common: CommonService, profile: CustomerProfile | undefined, page = ''): string {
  // For a premium customer "Events" gives "MobileApp|Lumora|Velgrave|Events", and for one of
  // another segment "MobileApp|Lumora|Events". Without a page the empty last part still leaves a
  // closing bar, which makes the name fit for a section.
  const segment = loungeSegment(common, profile);
  return ['MobileApp|Lumora', ...(segment ? [words[segment]] : []), page].join('|');
}

const site_name = 'Banking';

/** For names that go without the market. */
const plainSections = { site_section1: 'MobileApp|', site_section2: 'MobileApp|Lumora|' };

/** The section is the name of the pages around it, up to its closing bar. */
function view(name: string, section: string, steps: readonly [flow: string, step: string], more?: Fields) {
  // What the caller passes in "more" is spread last, so it replaces the fields above it: that is
  // how plainSections drops the market and the error sheet gets its own pagecat.
  const [flow_name, flow_step_num] = steps;
  return pageView(name, {
    site_name,
    site_section1: withCountryCode('MobileApp|'),
    site_section2: withCountryCode('MobileApp|Lumora|'),
    site_section3: section,
    pagecat: 'wesl account services',
    flow_name,
    flow_step_num,
    ...more,
  });
}

/**
 * The page goes out twice, as the page of the tap and as its action. Without a place or type it is
 * a button in the footer.
 */
const tap = (page: string, label: string, place: 'Footer' | 'Middle' = 'Footer', type = 'Button') =>
  cta(page, [label, type, place], { site_name, action: page });

/**
 * Fixed when the module loads, so it doesn't follow the customer's segment as nameOf does.
 */
const introduction = withCountryCode('MobileApp|Lumora|Velgrave|RM Intro');
/**
 * Each serves both as the page's name and as the start of its labels, as in "Update Booking
 * Detail:Register Now", so the two can't drift apart.
 */
const [seats, webinar] = ['Update Booking Detail', 'Update Webinar Booking Detail'];
const guests = 'Are You Sure to Changing Guest Info Overlay';

/** What analytics hear of the lounge. */
export class LoungeTagsFdm extends LumoraProviderBase {
  private readonly text = this.texts(managerText);

  getBookmarkClickSiteCatalyst = () => tap(this.nameOf('Lounge Home'), 'Lounge Home:Bookmark', 'Middle');

  /**
   * The first "Events" ends the page's name, the second is the step within the flow "Event
   * Booking".
   */
  getEventBookingSiteCatalyst = () => this.eventsView('Events', 'Events');
  getViewDetailsClickSiteCatalyst = () => tap(this.nameOf('Events'), 'Events:View Details', 'Middle');
  getReserveClickSiteCatalyst = () => tap(this.nameOf('Events'), 'Events:Reserve seat', 'Middle');
  getHighlightsClickSiteCatalyst = () => tap(this.nameOf('Events'), 'Events:View Highlights', 'Middle');

  getViewHighlightsSiteCatalyst = () =>
    this.eventsView('Events|View Highlights', 'View Highlights', { drawer_direction: 'Bottom' });
  getHighlightsContinueSiteCatalyst = () => this.onEvents('View Highlights', 'View Highlights:Continue');
  getHighlightsCancelSiteCatalyst = () => this.onEvents('View Highlights', 'View Highlights:Cancel');

  /**
   * The last step is also the page's name. Name and sections both go without the market here, so
   * plainName and plainSections belong together.
   */
  getEventBookingNoEventsSiteCatalyst = () => {
    const steps = ['Event Booking', 'No Events Available'] as const;
    return view(this.plainName(steps[1]), this.plainName(), steps, {
      ...plainSections,
      drawer_direction: 'Bottom',
    });
  };

  /**
   * Written out in full, since onEvents would report a button in the footer and this is an icon in
   * the middle.
   */
  trackIncreaseDecreaseSeatAction = () =>
    tap(this.nameOf('Events|Seats Booking Detail'), 'Number of Seats:Edit', 'Middle', 'Icon');
  getWebinarRegisterClickSiteCatalyst = () =>
    this.onEvents('Webinar Booking Details', 'Webinar Booking Detail:Register Now');
  getAddtoCalendarSiteCatalyst = () => this.onEvents('Submitted', 'Submitted:Add to calender');

  getEventUpdateToCalendarSiteCatalyst = () => this.onEvents(seats, `${seats}:Add to Calender`);
  getEventRegisterSiteCatalyst = () => this.onEvents(seats, `${seats}:Register Now`);
  getEventCancelSiteCatalyst = () => this.onEvents(seats, `${seats}:Cancel Reservation`);
  getUpdateWebinarToCalenderSiteCatalyst = () => this.onEvents(webinar, `${webinar}:Add to Calender`);
  getCancelWebinarSiteCatalyst = () => this.onEvents(webinar, `${webinar}:Cancel reservation`);

  /**
   * Goes straight to pageView, so it carries the flow but none of the sections or other fields
   * that view adds.
   */
  trackAreYouSureStateSiteCatalyst = () =>
    pageView(this.nameOf(`Events|${guests}`), { flow_name: 'Event Booking' });
  trackAreYouSureActionConfirm = () => this.onEvents(guests, 'Changing guest Info:Confirm');
  trackAreYouSureActionCancel = () => this.onEvents(guests, 'Changing guest Info:Cancel');

  getRMIntroOnLoad = () =>
    view(introduction, withCountryCode('MobileApp|Lumora|Velgrave|'), ['Lounge Home', 'RM Intro']);
  getRMIntroSaveContactCard = () => tap(introduction, 'RM Intro:Save Contact Card');
  getLiveChatSiteCatalyst = () => tap(introduction, 'RM Intro:Leave a Message');
  getRMConnectWhatsappSitecatalyst = () => tap(introduction, 'RM Intro:Connect via Whatsapp');
  getScheduleAppointmentSiteCatalyst = () => tap(introduction, 'RM Intro:Schedule an Appointment');
  /**
   * The steps joined by a bar end the page's name: "Lounge Home|Error Scenarios". The message is
   * the title that the error sheet shows, so analytics hear the words that the customer reads.
   */
  getRMIntroErrorSiteCatalyst = () => {
    const steps = ['Lounge Home', 'Error Scenarios'] as const;
    const error_message = this.text.Txt_RMIntro_ErrorDesc1;
    return view(this.plainName(steps.join('|')), this.plainName(), steps, {
      ...plainSections,
      pagecat: 'wesl error',
      drawer_direction: 'Bottom',
      error_message,
      cust_error: `Lounge Home|${error_message}`,
      error_type: 'TECHERR',
    });
  };

  /**
   * These helpers are fields set after the ones above that use them. That works because those are
   * functions, called once the object is complete; a value worked out at once up there would find
   * them undefined. The profile is read at each call, so a change of customer shows in the next
   * name.
   */
  private plainName = (page?: string) => loungeName(this.commonService, this.profile, page);
  private nameOf = (page?: string) => withCountryCode(this.plainName(page));
  private onEvents = (page: string, label: string) => tap(this.nameOf(`Events|${page}`), label);
  private eventsView = (page: string, step: string, more?: Fields) =>
    view(this.nameOf(page), this.nameOf(), ['Event Booking', step], more);
}
