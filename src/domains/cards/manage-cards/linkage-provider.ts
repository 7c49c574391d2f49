import { inject } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import type { FlowKey } from '#base/flow';
import { accountRow } from '#business/account-row';
import {
  CardsApi,
  type CardsForLinkage,
  type LinkableAccount,
  type LinkableCard,
} from '#business/api/cards-api';
import { fillIn } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import { type FormReply, granted, needed } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { AccountLinkages } from './linkage';
import { linkageErrorText, linkageText, linkedText } from './texts';

interface Linkage {
  readonly order: Submission<FormReply>;
  readonly list?: CardsForLinkage;
  /** The customer has come from this card's own page. */
  readonly singleCard?: boolean;
  readonly card?: LinkableCard;
  readonly accounts?: readonly LinkableAccount[];
  readonly account?: LinkableAccount;
  readonly isLinked?: true;
}

/** On which of his accounts a customer's debit card draws. */
export class AccountLinkageFdm extends LumoraProviderBase {
  private readonly cards = inject(CardsApi);
  private readonly linkages = inject(AccountLinkages);
  private readonly text = this.texts(linkageText);
  private readonly linkedText = this.texts(linkedText);
  private readonly errorText = this.texts(linkageErrorText);
  private readonly linkage = this.flow((scope): Linkage => ({ order: new Submission(scope) }));

  hasAccounts = () => this.linkage.has('accounts');
  isLinked = () => this.linkage.has('isLinked');

  /** Whoever comes for one card, or has only one, goes straight to its accounts. */
  getCards({ params: { cardId } }: Entry) {
    return this.load(this.cards.getAcclinkageCardDetails(), {
      ok: (list) => {
        const named = list.cards.find(({ cardUUID }) => cardUUID === cardId);
        this.linkage.begin({ list, singleCard: named !== undefined });
        return named ?? (list.transID === 'NavigateToAccountList' ? list.cards[0] : undefined);
      },
      failed: (why) => this.refusal(why, this.errorText.Txt_AcctLinkage_Error_content),
    }).pipe(
      switchMap((found) => {
        if (!found) return of('NavigateToCardList' as const);
        return 'key' in found ? of(found) : this.updateDebitcardSelection({ payload: found });
      }),
    );
  }

  cardRows = () =>
    this.linkage.state.list?.cards.map((card) => ({
      title: `${card.accountName} ${card.accountNumber}`,
      note: fillIn(this.text.Txt_DrawsOn, { account: nameOf(card.linkedAccount) }),
      imageIcon: 'c-card',
      payload: card,
    }));

  updateDebitcardSelection({ payload: card }: Tap<LinkableCard>) {
    const accountsOf = ({ fek, fekName }: FlowKey) =>
      this.cards.getAcclinkageAccountDetails({ ...card, fek, fekName });
    return this.load(this.takeKey().pipe(switchMap(accountsOf)), {
      ok: ({ accounts, ...key }) => {
        const list = { ...this.linkage.need('list'), ...key };
        this.linkage.set({ list, card, accounts: needed(accounts), account: undefined });
        return 'NavigateToAccountList';
      },
      failed: (why) => this.refusal(why, this.errorText.Txt_AcctLinkage_Error_content),
    });
  }

  question = () => fillIn(this.text.Txt_Accounts, { card: nameOf(this.linkage.need('card')) });

  accountOptions = () =>
    this.linkage.live(({ accounts, account }) =>
      accounts?.map((one) => ({
        title: one.accountName ?? '',
        note: one.isDefault
          ? fillIn(this.text.Txt_LinkedNow, { number: one.accountNumber ?? '' })
          : one.accountNumber,
        value: accountRow(one, this.appUtils).value,
        isChosen: account ? one === account : one.isDefault,
        payload: one,
      })),
    );

  chooseAccount({ payload: account }: Tap<LinkableAccount>): void {
    this.linkage.set({ account });
  }

  /** The card draws on its present account already. */
  canUpdate = () => this.linkage.live(({ account }) => account?.isDefault === false);

  updateAccSelection() {
    const [card, account] = [this.linkage.need('card'), this.linkage.need('account')];
    return this.send(this.linkages.updateSelectedAccDetails(card, account, this.text.Txt_WhereToLook), {
      once: this.linkage.state.order,
      ok: () => {
        this.appStore.addCustStore('nboRefreshRequired', true);
        this.linkage.set({ isLinked: true });
        return 'success';
      },
      failed: (why) => this.refusal(why, this.errorText.Txt_NotLinked),
      unknown: () => this.wayBack(),
    });
  }

  summary() {
    return [
      { title: this.linkedText.Lbl_Card, value: nameOf(this.linkage.need('card')) },
      { title: this.linkedText.Lbl_Account, value: nameOf(this.linkage.need('account')) },
    ];
  }

  accountLinkConfirm() {
    const { singleCard, list } = this.linkage.state;
    return singleCard || (list && list.cards.length > 1) ? this.wayBack() : 'leave';
  }

  /** It is good for one call. Where that has brought no other, the bank's flow begins anew. */
  private takeKey(): Observable<FlowKey> {
    const { fek, fekName, ...list } = this.linkage.need('list');
    this.linkage.set({ list });
    return fek ? of({ fek, fekName }) : this.cards.getAcclinkageCardDetails().pipe(map(granted));
  }

  private wayBack() {
    if (!this.linkage.state.singleCard) return 'multicard' as const;
    return { key: 'singlecard', args: { cardId: this.linkage.need('card').cardUUID } } as const;
  }

  /** A bank that can't be heard has given no reason. */
  private refusal({ status, errorMsg }: CallFailure, otherwise: string) {
    const reason = errorMsg || (status === 200 ? otherwise : this.errorText.Txt_Unheard);
    return { key: 'error', args: { reason } } as const;
  }
}

const nameOf = ({ accountName = '', accountNumber = '' }: Partial<LinkableAccount>) =>
  `${accountName} ${accountNumber}`;
