/*
 * Lays out the page of one card's rewards, the sheet for another card, and the pages for when
 * there is no card or no answer. On entry RewardsCurrency chooses the card and RewardsApwp then
 * loads the settings for it, so the rows of both are about the same card.
 */
import {
  block,
  call,
  enter,
  into,
  menuPage,
  open,
  pickerSheet,
  provider,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { alwaysPaySwitch } from './always-pay-pages';
import { alwaysPayText, pointsText as text } from './texts';

const rewards = provider('RewardsCurrency');
const apwp = provider('RewardsApwp');
/**
 * Opening this runs the page's entry again, which renews the cards, so it serves after a failure
 * as well as after a pick.
 */
const start = open('lvq-pg-rewards-points');

/**
 * An error from getSettings enters the page all the same, since the balance and the uses don't
 * depend on it. isUnknown then adds a plain way to the settings page.
 */
export const points = menuPage({
  title: text.Hdr_Rewards,
  titleFrom: rewards.getCurrencyHeader,
  tag: rewards.getRewardsCurrencyDrawerDashboardSiteCatalyst,
  entry: call(rewards.getSelectedCardDetailForDeeplink, {
    chosen: call(apwp.getSettings, { known: enter, error: enter }),
    noCard: open('lvq-pg-rewards-no-card'),
    error: open('lvq-pg-rewards-unavailable'),
  }),
  rows: [
    block('v2-headline', { from: rewards.balance, set: { icon: 'c-rewards', text: text.Txt_Available } }),
    section({}, [
      block('v2-abt-005', {
        from: into('itemsData', rewards.uses),
        on: {
          actionClicked: tagged(rewards.getUseYourSectionSiteCatalyst, tell(rewards.getCurrencyIconLinks)),
        },
      }),
    ]),
    section({}, [ways(rewards.offers, tell(rewards.takeUpOffer))]),
    section({}, [
      alwaysPaySwitch,
      way(alwaysPayText.Hdr_AlwaysPay, open('lvq-pg-apwp-settings'), {
        icon: 'c-refresh',
        when: apwp.isUnknown,
      }),
      way(
        text.RedemptionHistory,
        tagged(rewards.getRedemptionHistoryButtonSiteCatalyst, open('lvq-pg-rewards-history')),
        { icon: 'c-clock' },
      ),
      way(text.Btn_OtherCard, open('lvq-pg-rewards-cards'), { icon: 'c-card', when: rewards.hasOtherCards }),
    ]),
  ],
});

/**
 * The pick is stored before start is opened. start names no card, so the page would have no word
 * of the pick if the order were turned round.
 */
export const cards = pickerSheet({
  title: text.Hdr_Cards,
  options: rewards.cardOptions,
  onPick: tell(rewards.chooseCard, { then: start }),
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
