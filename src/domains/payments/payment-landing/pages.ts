/*
 * Lays out the payment landing and the page of a single notice. Short notices show their text in
 * place; a long one is a row that stores the notice and then opens its page. The entries below
 * come from the provider, grouped there.
 */
import {
  details,
  headline,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  pageView,
  paragraph,
  provider,
  section,
  tell,
  toLegacy,
  way,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const payments = provider('PaymentLanding');

export const landing = menuPage({
  title: text.Hdr_Pmt100,
  tag: pageView(withCountryCode('MobileApp|Lumora|Payments')),
  rows: [
    headline(text.Txt_default_loading_imageIcon, text.Hdr_Pmt100_Content1, text.Txt_Pmt100_Content2),
    section({}, [
      details(payments.shortNotices),
      ways(payments.longNotices, tell(payments.getNoticePage, { then: open('lvq-pg-payments-notice') })),
    ]),
    // The last of them is about what customers manage, as the row below.
    section({}, [
      ways(payments.entries, tell(payments.clickSettingsSubMenuItem)),
      way(text.Txt_Planned, toLegacy('PNT_ViewScheduledTran'), {
        icon: 'c-calendar',
        when: payments.hasLegacyPages,
      }),
    ]),
  ],
  onBack: leave,
});

/**
 * Without a stored notice the entry leads back to the landing, as both rows need one.
 */
export const notice = menuPage({
  title: text.Hdr_Pmt100_Notices,
  entry: onlyIf(payments.hasNotice, open('lvq-pg-payments-landing')),
  rows: [heading(payments.noticeTitle), paragraph(payments.noticeText)],
});
