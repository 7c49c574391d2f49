/** What a securities account is worth, and which accounts can pay for its orders. */
import type { FlowReply } from '#base/flow';
import { fillIn } from '#base/text';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { draw } from '#legacy/toolkit/templates';
import { accountField, fill, offerChoice, openLanding, page } from '../frame/frame';
import renderFacts from './facts.hbs';
import renderInfo from './info.hbs';
import { texts } from './texts';

interface Info extends FlowReply {
  readonly worthList?: readonly { marketName: string; worth: string; currency: string }[];
  readonly settlementAccountList?: readonly { acctNumber: string; balance: string; currency: string }[];
}

export const open = (): void =>
  openLanding(() => {
    showSteps(page, renderInfo({ choice: [accountField('ebrkInfo')] }));
    offerChoice('ebrkInfo', load);
    load();
  });

const load = (): void =>
  fill(
    'ebrkAccountFacts',
    { event: 'getAccountInfo' },
    ({ worthList = [], settlementAccountList = [] }: Info) => {
      const worth = worthList.map(({ marketName, worth: value, currency }) => ({
        label: fillIn(texts.sharesOn, { market: marketName }),
        value: showMoney(value, currency),
      }));
      const payers = settlementAccountList.map(({ acctNumber, balance, currency }) => ({
        title: acctNumber,
        value: showMoney(balance, currency),
      }));
      draw('ebrkAccountFacts', renderFacts({ worth, payers }));
    },
  );
