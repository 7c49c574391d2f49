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

interface Walk {
  readonly consents?: readonly InvestorConsentRecord[];
  /** The one on which he decides. */
  readonly consent?: InvestorConsentRecord;
  readonly answer?: Answer;
  readonly update: Submission;
  readonly errorCode: string;
  readonly isKept?: true;
  /** An order needs his consent. */
  readonly isOrdering?: boolean;
}

const answerIn = ({ agreeFlag }: InvestorConsentRecord): Answer | undefined =>
  agreeFlag === undefined ? undefined : `${agreeFlag}`;

export class InvestorConsentFdm extends LumoraProviderBase {
  private readonly consents = inject(InvestorConsents);
  private readonly text = this.texts(text);
  private readonly orderText = this.texts(orderText);
  private readonly walk = this.flow((scope): Walk => ({ update: new Submission(scope), errorCode: '' }));

  hasConsent = () => this.walk.has('consent');
  isKept = () => this.walk.has('isKept');

  /** The link names the market, where only one of them is asked for, and says if it comes from an order. */
  findConsents({ params }: Entry) {
    const begin = (consents: readonly InvestorConsentRecord[]) => {
      const consent = consentOn(params['market'], consents);
      const isOrdering = params['fromModule'] === 'tradenow';
      this.walk.begin({ consents, consent, answer: consent && answerIn(consent), isOrdering });
      return consent ? ('asked' as const) : undefined;
    };
    return this.load(this.consents.retrieveInvestorConsents(), {
      ok: ({ consents }) => begin(consents) ?? (consents.length > 0 ? 'found' : 'none'),
      // He can decide on the market that he comes for also where nobody knows what he has said before.
      failed: () => begin([]) ?? 'error',
    });
  }

  marketRows = () =>
    this.walk.state.consents?.map((consent) => ({
      title: this.text[`Lbl_${consent.marketKey}`],
      note: this.stateOf(consent),
      payload: consent,
    }));

  private stateOf({ agreeFlag }: InvestorConsentRecord): string {
    if (agreeFlag === undefined) return this.text.Txt_StateOpen;
    return agreeFlag ? this.text.Txt_StateAgreed : this.text.Txt_StateDisagreed;
  }

  choose({ payload: consent }: Tap<InvestorConsentRecord>): void {
    const { consents } = this.walk.state;
    this.walk.begin({ consents, consent, answer: answerIn(consent) });
  }

  // His decision

  heading = () => this.text[`Hdr_${this.market}`];
  about = () => this.text[`Txt_${this.market}`];

  options = () => {
    const { answer } = this.walk.state;
    return [
      { name: this.text.Btn_Agree, value: 'true', checked: answer === 'true' },
      { name: this.text.Btn_Disagree, value: 'false', checked: answer === 'false' },
    ];
  };

  optionTicked({ payload: { clickedItem } }: Tap<Selection>): void {
    this.walk.set({ answer: clickedItem === 'false' ? 'false' : 'true' });
  }

  disagreeTip = () =>
    this.walk.live(({ answer }) => (answer === 'false' ? this.text.Txt_Disagree : undefined));

  isUndecided = () => this.walk.live(({ consent }) => consent?.agreeFlag === undefined);

  /** Where nothing would change, there is nothing to confirm. */
  isChanged = () =>
    this.walk.live(
      ({ consent, answer }) => answer !== undefined && consent !== undefined && answer !== answerIn(consent),
    );

  confirm() {
    const { marketKey } = this.walk.need('consent');
    const agreeFlag = this.walk.need('answer') === 'true';
    const plan = this.consents.updateInvestorConsent({ marketKey, agreeFlag }, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.walk.state.update,
      ok: () => {
        // He may have touched the other answer while the bank was busy with this one.
        this.walk.set({ isKept: true, answer: `${agreeFlag}` });
        if (agreeFlag && this.walk.state.isOrdering) return 'identified';
        return this.resultPage(marketKey, 'Proceed');
      },
      failed: (why) => {
        this.walk.set({ errorCode: why.customCode });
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
    this.walk.need('answer') === 'true' ? this.text.Txt_KeptAgreed : this.text.Txt_KeptDisagreed;

  getConsentSuccessData = () => this.orderText[`Txt_TradeNow_BCANConsent_SuccessText_${this.market}`];
  disclaimer = () => this.orderText[`Txt_TradeNow_BCANConsent_Disclaimer_${this.market}`];

  // What the analytics hear

  getLandingScreenSitecatalyst = () => tags.landing(this.market);
  doItLaterSC = () => tags.doItLater(this.market);
  errorScreenSC = () => {
    const { consent, errorCode } = this.walk.state;
    return consent && tags.failure(consent.marketKey, errorCode);
  };

  /** Who disagrees from the start withdraws nothing. */
  successScreenSC = () => {
    const isWithdrawn = this.walk.need('answer') === 'false' && this.walk.need('consent').agreeFlag;
    return tags.kept(this.market, isWithdrawn ? 'Withdrawal' : 'Submitted');
  };

  private get market() {
    return this.walk.need('consent').marketKey;
  }
}
