/*
 * Keeps what the customer has loaded and chosen in open banking, and turns it into rows and texts
 * for the pages. The shared state is the road: loading fills `view` or `partners`, a tap adds
 * `party`, `policy`, `partner` or `purpose`, and the methods built on road.live() derive what
 * shows from it. Methods that act mostly return a word that the page maps to its next step. Order
 * matters: proceed() needs a purpose, and the removal a chosen partner, which hasPurpose() and
 * hasPartner() let a page check first. ThirdParties makes the calls to the bank.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { Submission } from '#core/step-up/submission';
import type { AccordionToggle } from '#lumora/engine/views';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { type AuthorizedPartner, type PartyType, partyTypes } from '../shared/authorized-partners';
import { groupOf, securityGroups } from './security-types';
import { insurerText, partiesText, viewText } from './texts';
import {
  eachOnce,
  type FinancialView,
  type LinkedParty,
  type Policy,
  type Purpose,
  ThirdParties,
} from './third-parties';

interface Road {
  /**
   * Made with the road and not in proceed(), so that repeated calls on one road hand send() the
   * same object.
   */
  readonly exchange: Submission<object>;
  readonly purpose?: Purpose;
  readonly view?: FinancialView;
  /** Of those in the view. */
  readonly party?: LinkedParty;
  readonly policy?: Policy;
  /** Who sees the customer's data. */
  readonly partners?: readonly AuthorizedPartner[];
  readonly partner?: AuthorizedPartner;
}

/** What the menu can lead to. */
const features = ['financialView', 'thirdParties'] as const;

/** What may be wrong with an account elsewhere. Any other code is none of the customer's business. */
const inlineErrors = ['1002', '1004', '9999'];

/** Each under the heading of its kind. */
const byType = <Party extends { readonly partyType: PartyType }>(parties: readonly Party[] = []) =>
  partyTypes.flatMap((type) =>
    parties
      .filter(({ partyType }) => partyType === type)
      .map((party, index) => ({ party, type, isFirst: index === 0 })),
  );

export class OpenBankingThirdPartyRemoveAccessFdm extends LumoraProviderBase {
  private readonly thirdParties = inject(ThirdParties);
  private readonly viewText = this.texts(viewText);
  private readonly insurerText = this.texts(insurerText);
  private readonly partiesText = this.texts(partiesText);
  private readonly road = this.pageRoad((scope): Road => ({ exchange: new Submission(scope) }));

  /** A link can lead straight to a new bank. */
  setEntryPointFromNativeDeeplink({ params }: Entry) {
    if (params['action'] !== 'linkNewBank') return 'menu';
    // With the rule off, or where the phone or the address is lacking, the link leads to the
    // financial view instead. Otherwise the purpose must be set before 'saveExit' opens the
    // proceed page, since proceed() needs it.
    if (!this.rule('isOpenbankingSpeedbumpEnabled') || !this.thirdParties.canProceed) return 'Deeplink';
    this.linkBank();
    return 'saveExit';
  }

  /** As the market has it, without what the app doesn't know. */
  openBankingMenuList = () =>
    this.partiesText.Txt_Openbanking_Manage_Menus.flatMap(({ navigation, title, imageIcon }) => {
      // find() narrows the navigation text to one of the two known names, which chooseFeature()
      // then returns as the word for the page; a mere includes() would leave it a plain string.
      const feature = features.find((one) => one === navigation);
      return feature ? [{ title, imageIcon, payload: feature }] : [];
    });

  chooseFeature = ({ payload: feature }: Tap<(typeof features)[number]>) => feature;

  // What he has elsewhere

  getFinancialView() {
    return this.load(this.thirdParties.getFinancialView(), {
      ok: (view) => {
        this.road.begin({ view });
        // Only a told, empty list means 'none'. Where the bank lists nothing, `parties` is
        // undefined, the comparison fails and the view is shown, with areUntold() true.
        return view.parties?.length === 0 ? 'none' : 'viewed';
      },
    });
  }

  hasView = () => this.road.has('view');

  updatedOn = () =>
    this.road.live(
      ({ view }) => view?.updatedOn && fillIn(this.viewText.Txt_UpdatedOn, { day: showDay(view.updatedOn) }),
    );

  /**
   * The label sits on the first row of each type: of two banks only the first gets Lbl_BANK, the
   * second gets undefined, and an insurer gets Lbl_INSURER.
   */
  linkedParties = () =>
    this.road.live(({ view }) =>
      byType(view?.parties).map(({ party, type, isFirst }) => ({
        sectionTitle: isFirst ? this.viewText[`Lbl_${type}`] : undefined,
        title: party.consumerName,
        ...this.worthOf(party),
        payload: party,
      })),
    );

  areUntold = () => this.road.live(({ view }) => view !== undefined && !view.parties);

  chooseParty({ payload: party }: Tap<LinkedParty>) {
    // A policy chosen at an earlier party is dropped, or getInvestmentPolicyHdrContent() could
    // show its text for the new one.
    this.road.set({ party, policy: undefined });
    return party.partyType === 'INSURER' ? 'insurer' : 'bank';
  }

  hasParty = () => this.road.has('party');
  partyName = () => this.road.need('party').consumerName;

  /** The accounts come first, then the securities under the headings of their groups. */
  getOtherBankDetail = () =>
    this.road.live(({ party }) =>
      [undefined, ...securityGroups].flatMap((group) =>
        (party?.products ?? [])
          .filter(({ securityType }) => groupOf(securityType) === group)
          .map(({ productName, displayAccountNumber, balance, respCode = '' }, index) => ({
            sectionTitle: group && index === 0 ? this.viewText[`Lbl_${group}`] : undefined,
            title: productName,
            value: balance && this.appUtils.formatCurrencyHelper(party?.currencyCode, balance),
            note: this.inlineError(respCode) ?? displayAccountNumber,
          })),
      ),
    );

  getProductAndTypeNameList = () =>
    this.road.live(({ party }) =>
      party?.policies.map((one) => {
        const money = (amount: Decimal | undefined) =>
          this.appUtils.formatCurrencyHelper(party.currencyCode, amount);
        // The row spreads the whole policy, raw sums under `policy` included, and adds formatted
        // ones beside it. So the row still has the shape of a Policy, which choosePolicy() takes
        // back as `bindedData`.
        return {
          accordionBody_layoutName: 'lvq-pg-openbanking-insurer-wholelife-subpage' as const,
          ...one,
          policyNumber: one.policy.policyNumber,
          sumAssured: money(one.policy.sumAssured),
          premium: money(one.policy.premium),
        };
      }),
    );

  choosePolicy({ payload: { bindedData } }: Tap<AccordionToggle<Policy>>): void {
    this.road.set({ policy: bindedData });
  }

  getInvestmentPolicyHdrContent = () =>
    this.road.live(({ policy }) =>
      policy?.policy.productClass === 'Investment Linked Policy'
        ? this.insurerText.Txt_InvestmentPolicyInfo
        : undefined,
    );

  // To the exchange and back

  canProceed = () => this.thirdParties.canProceed;

  linkBank(): void {
    this.road.set({ purpose: 'LINK' });
  }

  updateView(): void {
    this.road.set({ purpose: 'UPDATE' });
  }

  hasPurpose = () => this.road.has('purpose');

  proceed() {
    const { Hdr_Proceed, Txt_WhereToLook } = this.viewText;
    const plan = this.thirdParties.proceed(this.road.need('purpose'), Hdr_Proceed, Txt_WhereToLook);
    return this.send(plan, {
      once: this.road.state.exchange,
      ok: () => 'done',
      failed: (why) => refused(why, this.viewText),
    });
  }

  // Who sees his data

  getBankDetails() {
    return this.load(this.thirdParties.apiGetBankDetail(), {
      ok: (partners) => {
        // One row per consumerClientId, with the earliest date, because
        // apiRevokeThirdPartyeConsent() is given that id alone.
        this.road.set({ partners: eachOnce(partners) });
        return 'listed';
      },
    });
  }

  partnerRows = () =>
    this.road.live(({ partners }) =>
      byType(partners).map(({ party, type, isFirst }) => ({
        sectionTitle: isFirst ? this.partnerHeading(type) : undefined,
        title: party.consumerName,
        note: party.consentDate && fillIn(this.partiesText.Txt_Since, { day: showDay(party.consentDate) }),
        payload: party,
      })),
    );

  private partnerHeading(type: PartyType): string {
    return type === 'GOVERNMENT' ? this.partiesText.cpf_label_Txt : this.viewText[`Lbl_${type}`];
  }

  /**
   * While `partners` is still undefined the ordinary text stands; the one for no consents needs a
   * loaded, empty list.
   */
  partiesNotice = () =>
    this.road.live(({ partners }) =>
      partners?.length === 0 ? this.partiesText.Txt_Error_No_Consent_List : this.partiesText.Txt_Page,
    );

  choosePartner({ payload: partner }: Tap<AuthorizedPartner>): void {
    this.road.set({ partner });
  }

  hasPartner = () => this.road.has('partner');

  partnerInfo() {
    const { Txt_BankInfo, Txt_GovInfo, Txt_InsurerInfo } = this.partiesText;
    const infos = { BANK: Txt_BankInfo, GOVERNMENT: Txt_GovInfo, INSURER: Txt_InsurerInfo };
    // A partner of another type, such as OTHER, has no text here and gets undefined.
    return lookUp(infos, this.road.need('partner').partyType, undefined);
  }

  partnerLines() {
    const { consumerName, consentDate } = this.road.need('partner');
    return [
      { title: this.partiesText.Lbl_Party, value: consumerName },
      ...(consentDate ? [{ title: this.partiesText.Lbl_Since, value: showDay(consentDate) }] : []),
    ];
  }

  confirmYes() {
    // Both are read before the call, so the toast names the partner that was revoked even if the
    // road changes meanwhile.
    const { consumerClientId, consumerName: name } = this.road.need('partner');
    return this.send(this.thirdParties.apiRevokeThirdPartyeConsent(consumerClientId), {
      whereToLook: { text: this.partiesText.Txt_WhereToLook },
      ok: () => {
        this.toast(fillIn(this.partiesText.Txt_Removed, { name }), { variation: 'positive' });
        return 'removed';
      },
      failed: (why) => refused(why, this.partiesText),
    });
  }

  /**
   * A party with policies shows only their count. Otherwise the told balances are added up:
   * 100.10, none and 50.00 give 150.10 with the note Txt_Partly, as 2 of 3 are known. With no
   * balance known the value is left out rather than shown as 0.
   */
  private worthOf({ currencyCode, products, policies }: LinkedParty) {
    if (policies.length > 0) return { note: fillIn(this.viewText.Txt_Policies, { count: policies.length }) };
    // Flattening an empty array drops a missing balance; a balance of zero stays, since ?? passes
    // over only null and undefined.
    const known = products.flatMap(({ balance }) => balance ?? []);
    const sum = known.reduce((all, balance) => all.plus(balance), new Big(0));
    return {
      value: known.length > 0 ? this.appUtils.formatCurrencyHelper(currencyCode, sum) : undefined,
      note: known.length < products.length ? this.viewText.Txt_Partly : undefined,
    };
  }

  private inlineError(respCode: string): string | undefined {
    // For an unlisted or missing code the row falls back to the account number.
    if (!inlineErrors.includes(respCode)) return undefined;
    // The code 1002 looks for TxtBankErrorMessage1002. The wider type admits that such a key may
    // be missing, and then 'ERROR' is shown.
    const texts: Readonly<Partial<Record<string, string>>> = this.viewText;
    return texts[`TxtBankErrorMessage${respCode}`] ?? 'ERROR';
  }
}
