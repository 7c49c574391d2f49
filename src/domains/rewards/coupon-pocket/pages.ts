import {
  call,
  details,
  enter,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  sheet,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const mine = provider('MyPocket');
const start = open('lvq-pg-savedoffers-000');

export const pocket = menuPage({
  title: text.Hdr_Pocket,
  entry: call(mine.getMyPocket, { loaded: enter, error: open('lvq-pg-savedoffers-unavailable') }),
  rows: [
    paragraph(text.Txt_None, { when: mine.isEmpty }),
    ways(mine.validCoupons, tell(mine.choose, { then: open('lvq-pg-savedoffers-coupon') })),
    details(mine.expiredCoupons),
  ],
});

export const coupon = sheet({
  title: text.Hdr_Coupon,
  entry: onlyIf(mine.hasChosen, start),
  blocks: [paragraph(text.Txt_Coupon), details(mine.couponDetails)],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start,
});
