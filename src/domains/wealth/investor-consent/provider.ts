import { inject } from '@angular/core';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { consentOn, type InvestorConsentRecord, InvestorConsents, type MarketKey } from './consents';
import * as tags from './tags';
import { orderText, text } from './texts';

type Answer = 'true' | 'false';

interface Road {
  readonly consents?: readonly InvestorConsentRecord[];
  /** The one on which he decides. */
  readonly consent?: InvestorConsentRecord;
  readonly answer?: Answer;
  readonly update: Submission;
  readonly errorCode: string;
  /** An order needs his consent. */
  readonly isOrdering?: boolean;
}

const answerIn = ({ agreeFlag }: InvestorConsentRecord): Answer | undefined =>
  agreeFlag === undefined ? undefined : `${agreeFlag}`;

export class InvestorConsentFdm extends LumoraProviderBase {
  private readonly consents = inject(InvestorConsents);
  private readonly text = this.texts(text);
  private readonly orderText = this.texts(orderText);
  private readonly road = this.pageRoad((scope): Road => ({ update: new Submission(scope), errorCode: '' }));

  hasConsent = () => this.road.has('consent');
  isKept = () => this.road.live(({ update }) => update.isDone);

  /** The link names the market, where only one of them is asked for, and says if it comes from an order. */
  findConsents({ params }: Entry) {
    const begin = (consents: readonly InvestorConsentRecord[]) => {
      const consent = consentOn(params['market'], consents);
      const isOrdering = params['fromModule'] === 'tradenow';
      this.road.begin({ consents, consent, answer: consent && answerIn(consent), isOrdering });
      return consent ? ('asked' as const) : undefined;
    };
    return this.load(this.consents.retrieveInvestorConsents(), {
      ok: ({ consents }) => begin(consents) ?? (consents.length > 0 ? 'found' : 'none'),
      // He can decide on the market that he comes for also where nobody knows what he has said before.
      failed: () => begin([]) ?? 'error',
    });
  }

  marketRows = () =>
    this.road.state.consents?.map((consent) => ({
      title: this.text[`Lbl_${consent.marketKey}`],
      note: this.stateOf(consent),
      payload: consent,
    }));

  private stateOf({ agreeFlag }: InvestorConsentRecord): string {
    if (agreeFlag === undefined) return this.text.Txt_StateOpen;
    return agreeFlag ? this.text.Txt_StateAgreed : this.text.Txt_StateDisagreed;
  }

  choose({ payload: consent }: Tap<InvestorConsentRecord>): void {
    const { consents } = this.road.state;
    this.road.begin({ consents, consent, answer: answerIn(consent) });
  }

  // His decision

  heading = () => this.text[`Hdr_${this.market}`];
  about = () => this.text[`Txt_${this.market}`];

  options = () => {
    const { answer } = this.road.state;
    return [
      { name: this.text.Btn_Agree, value: 'true', checked: answer === 'true' },
      { name: this.text.Btn_Disagree, value: 'false', checked: answer === 'false' },
    ];
  };

  optionTicked({ payload: { clickedItem } }: Tap<Selection>): void {
    this.road.set({ answer: clickedItem === 'false' ? 'false' : 'true' });
  }

  disagreeTip = () =>
    this.road.live(({ answer }) => (answer === 'false' ? this.text.Txt_Disagree : undefined));

  isUndecided = () => this.road.live(({ consent }) => consent?.agreeFlag === undefined);

  /** Where nothing would change, there is nothing to confirm. */
  isChanged = () =>
    this.road.live(
      ({ consent, answer }) => answer !== undefined && consent !== undefined && answer !== answerIn(consent),
    );

  confirm() {
    const { marketKey } = this.road.need('consent');
    const agreeFlag = this.road.need('answer') === 'true';
    const plan = this.consents.updateInvestorConsent({ marketKey, agreeFlag }, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.road.state.update,
      ok: () => {
        // He may have touched the other answer while the bank was busy with this one.
        this.road.set({ answer: `${agreeFlag}` });
        if (agreeFlag && this.road.state.isOrdering) return 'identified';
        return this.resultPage(marketKey, 'Proceed');
      },
      failed: (why) => {
        this.road.set({ errorCode: why.customCode });
        return { ...refused(why, this.text), key: this.resultPage(marketKey, 'Error') };
      },
    });
  }

  /** Who comes from elsewhere than the menu of his profile sees the outcome on a page of its own. */
  private resultPage<Outcome extends 'Proceed' | 'Error'>(market: MarketKey, outcome: Outcome) {
    const isView = this.rule('isProfileandSearchEnabled') && !this.appStore.getCustStore('isNavFromPNS');
    return `${market}ConsentUpdate${outcome}${isView ? 'View' : ''}` as const;
  }

  outcome = () =>
    this.road.need('answer') === 'true' ? this.text.Txt_KeptAgreed : this.text.Txt_KeptDisagreed;

  getConsentSuccessData = () => this.orderText[`Txt_TradeNow_BCANConsent_SuccessText_${this.market}`];
  disclaimer = () => this.orderText[`Txt_TradeNow_BCANConsent_Disclaimer_${this.market}`];

  // What the analytics hear

  getLandingScreenSitecatalyst = () => tags.landing(this.market);
  doItLaterSC = () => tags.doItLater(this.market);
  errorScreenSC = () => {
    const { consent, errorCode } = this.road.state;
    return consent && tags.failure(consent.marketKey, errorCode);
  };

  /** Who disagrees from the start withdraws nothing. */
  successScreenSC = () => {
    const isWithdrawn = this.road.need('answer') === 'false' && this.road.need('consent').agreeFlag;
    return tags.kept(this.market, isWithdrawn ? 'Withdrawal' : 'Submitted');
  };

  private get market() {
    return this.road.need('consent').marketKey;
  }
}
