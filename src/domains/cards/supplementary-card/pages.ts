/*
 * Lays out the menu for one card that another person holds on the customer's account. On entry
 * takeCard looks the card up, and the page either comes in or gives way to the card list. The rows
 * read that card live, and the three ways all go through handOver, so the page opened next is
 * given the card's number.
 */
import {
  block,
  call,
  click,
  details,
  enter,
  menuPage,
  note,
  open,
  provider,
  section,
  tagged,
  way,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const plastic = provider('CardPlastic');

/**
 * The same string, country code included, serves as the click's name and as its action.
 */
const clicked = (label: string) => {
  const name = withCountryCode(
    'MobileApp|Lumora|Manage Cards and Accounts|Report Lost Damage Stolen Supplementary Card',
  );
  return click(name, label, { action: name });
};

export const card = menuPage({
  title: text.Hdr_Card,
  entry: call(plastic.takeCard, { taken: enter, gone: open('lvq-pg-managecards-cards') }),
  rows: [
    section({}, [
      block('v2-label-icon-group', {
        from: plastic.card,
        set: { imageIcon: 'c-card', imageColor: 'tap' },
      }),
      details(plastic.limit),
    ]),
    note(plastic.hindrance),
    section({}, [
      way(text.Lbl_ReportLost, call(plastic.handOver, { chosen: open('lvq-pg-lostcards-cards') }), {
        icon: 'c-shield',
        when: plastic.canReport,
      }),
      way(
        text.Lbl_Replace,
        tagged(clicked('Replace Card'), call(plastic.handOver, { chosen: open('lvq-pg-newcards-cards') })),
        { icon: 'c-refresh', when: plastic.canReplace },
      ),
      way(
        text.Txt_Issue_Plastic_Title,
        tagged(clicked('Issue Plastic'), call(plastic.handOver, { chosen: open('lvq-pg-newcards-address') })),
        { icon: 'c-card', note: text.Txt_Issue_Plastic_Desc, when: plastic.isIssuePlasticEnable },
      ),
    ]),
  ],
});
