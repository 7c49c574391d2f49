/*
 * Drives the change of the account behind a debit card, from loading the cards to confirming the
 * result. What one step learns is kept in a shared page state: `getCards` begins it, choosing a
 * card adds the accounts and choosing an account completes it, so the order of these calls
 * matters. The bank's flow key also travels through that state and is used up by the next call
 * that needs it. Methods answer with outcome names, which the pages map to navigation.
 */
import { inject } from '@angular/core';
import { type Observable, of, switchMap, take } from 'rxjs';
import type { FlowKey, FormReply } from '#base/flow';
import { accountRow } from '#business/account-row';
import { accountLabel, fillIn } from '#base/text';
import { onlyOne, unlessTold } from '#base/told';
import { type CallFailure, isRefusal } from '#core/calls/failure';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { elsewhere } from '#core/step-up/steps';
import { Submission } from '#core/step-up/submission';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { CardInHand } from './card-in-hand';
import type { ManagedCard } from './debit-cards';
import { AccountLinkages, type LinkableAccount, type LinkableCard } from './linkage';
import { linkageErrorText, linkageText, linkedText } from './texts';

interface Linkage {
  /**
   * Made once with the state and handed to every sending of the update, so that `isLinked` can
   * tell from it whether the change went through.
   */
  readonly order: Submission<FormReply>;
  readonly cards: readonly LinkableCard[];
  /** The customer's debit cards, for their names. */
  readonly own: readonly ManagedCard[];
  /** Of the bank's flow. It is good for one call. */
  readonly key?: FlowKey;
  /** The customer has come from this card's own page. */
  readonly singleCard?: boolean;
  readonly card?: LinkableCard;
  readonly accounts?: readonly LinkableAccount[];
  /**
   * The customer's own choice; it stays undefined while the present account is merely preselected.
   */
  readonly account?: LinkableAccount;
}

/** The pages at which the bank's flow has cards to link. At any other it may say why it has none. */
const lists: readonly string[] = ['NavigateToCardList', 'NavigateToAccountList'];

/** On which of his accounts a customer's debit card draws. */
export class AccountLinkageFdm extends LumoraProviderBase {
  private readonly inHand = inject(CardInHand);
  private readonly linkages = inject(AccountLinkages);
  private readonly text = this.texts(linkageText);
  private readonly linkedText = this.texts(linkedText);
  private readonly errorText = this.texts(linkageErrorText);
  private readonly linkage = this.pageRoad((scope): Linkage => ({
    order: new Submission(scope),
    cards: [],
    own: [],
  }));

  hasAccounts = () => this.linkage.has('accounts');
  isLinked = () => this.linkage.live(({ order }) => order.isDone);

  /** Whoever comes for one card, or has only one, goes straight to its accounts. */
  getCards({ params: { cardId } }: Entry) {
    // `take(1)` keeps later changes of the customer's cards from starting the bank's flow again.
    return this.inHand.ownCards().pipe(
      take(1),
      switchMap((own) =>
        this.load(this.linkages.getAcclinkageCardDetails(), {
          ok: ({ cards, fek, fekName, transID, errorMsg }) => {
            // A reply can name another page or bring an empty list. Both end as an error here,
            // before any state is begun.
            if (!lists.includes(unlessTold(transID, 'NavigateToCardList')) || cards.length === 0)
              return this.noAccounts(errorMsg);
            const named = cards.find(({ cardUUID }) => cardUUID === cardId);
            this.linkage.begin({ cards, own, key: { fek, fekName }, singleCard: named !== undefined });
            // With a `cardId` that is not among the cards this gives undefined, and the customer
            // gets the list, even if it holds just one card.
            return cardId ? named : onlyOne(cards);
          },
          failed: (why) => this.refusal(why, this.whyNone()),
        }),
      ),
      switchMap((found) => {
        if (!found) return of('NavigateToCardList' as const);
        // Two kinds of object arrive here: an error outcome, which has `key`, and a card, which
        // has not. A field called `key` on `LinkableCard` would make a card pass for an outcome.
        return 'key' in found ? of(found) : this.updateDebitcardSelection({ payload: found });
      }),
    );
  }

  cardRows = () =>
    this.linkage.state.cards.map((card) => ({
      title: this.cardName(card),
      note:
        card.linkedAccount && fillIn(this.text.Txt_DrawsOn, { account: accountLabel(card.linkedAccount) }),
      imageIcon: 'c-card',
      payload: card,
    }));

  updateDebitcardSelection({ payload: card }: Tap<LinkableCard>) {
    const accountsOf = (key: FlowKey) => this.linkages.getAcclinkageAccountDetails(card, key);
    return this.load(this.takeKey().pipe(switchMap(accountsOf)), {
      ok: ({ accounts, fek, fekName, errorMsg }) => {
        if (accounts.length === 0) return this.noAccounts(errorMsg);
        // Keeps the key of this newer reply for the next call, and clears the account so that a
        // choice made for another card can't carry over.
        this.linkage.set({ key: { fek, fekName }, card, accounts, account: undefined });
        return 'NavigateToAccountList';
      },
      failed: (why) => this.refusal(why, this.whyNone()),
    });
  }

  question = () => fillIn(this.text.Txt_Accounts, { card: this.cardName(this.linkage.need('card')) });

  /**
   * Before any choice the present account is marked; afterwards the chosen one is, found by object
   * identity. That works because `payload` hands back the very object held in the state.
   */
  accountOptions = () =>
    this.linkage.live(({ accounts, account }) =>
      accounts?.map((one) => ({
        title: one.accountName ?? '',
        note: one.isDefault
          ? fillIn(this.text.Txt_LinkedNow, { number: one.accountNumber })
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
    // No flow key is passed on, since the plan walks the bank's flow from its start and fetches
    // its own.
    const [card, account] = [this.linkage.need('card'), this.linkage.need('account')];
    return this.send(this.linkages.updateSelectedAccDetails(card, account, this.text.Txt_WhereToLook), {
      once: this.linkage.state.order,
      ok: () => {
        // Set only after success, as a refused order has changed nothing.
        this.appStore.addCustStore('nboRefreshRequired', true);
        return 'success';
      },
      failed: (why) =>
        why.customCode === elsewhere ? 'errorPopUp' : this.refusal(why, this.errorText.Txt_NotLinked),
      // It may or may not have gone through, so the customer returns to where the card's account
      // can be seen.
      unknown: () => this.wayBack(),
    });
  }

  summary() {
    return [
      { title: this.linkedText.Lbl_Card, value: this.cardName(this.linkage.need('card')) },
      { title: this.linkedText.Lbl_Account, value: accountLabel(this.linkage.need('account')) },
    ];
  }

  accountLinkConfirm() {
    const { singleCard, cards } = this.linkage.state;
    // A customer with one card who didn't come from its page leaves: the list would take him
    // straight to the accounts again. With three cards the answer is the way back to the list.
    return singleCard || cards.length > 1 ? this.wayBack() : 'leave';
  }

  /** Where the last call has brought none, the bank's flow begins anew. */
  private takeKey(): Observable<FlowKey> {
    const { key } = this.linkage.state;
    // Cleared before the call is made, so that a failed call can't leave a used key behind.
    this.linkage.set({ key: undefined });
    // The state may hold a key object whose `fek` is undefined, hence the test of the field and
    // not of the object.
    return key?.fek ? of(key) : this.linkages.getAcclinkageCardDetails();
  }

  private cardName({ cardUUID, cardNum }: LinkableCard): string {
    // The bank's `cardUUID` is matched with the profile's card id. A card titled "Debit" numbered
    // "••••1234" reads "Debit ••••1234"; without a match the bank's own number stands alone.
    const card = this.linkage.state.own.find(({ cardId }) => cardId === cardUUID);
    return card ? `${card.title} ${card.number}` : cardNum;
  }

  private wayBack() {
    if (!this.linkage.state.singleCard) return 'multicard' as const;
    return { key: 'singlecard', args: { cardId: this.linkage.need('card').cardUUID } } as const;
  }

  private noAccounts(errorMsg?: string) {
    return { key: 'error', args: { reason: errorMsg || this.whyNone() } } as const;
  }

  /** Who sees several accounts isn't told that he needs them. */
  private whyNone(): string {
    const { Txt_AcctLinkage_Error_content: tooFew, Txt_NothingToLink: none } = this.errorText;
    // Two deposit accounts or more give the text that there is nothing to link; one or none gives
    // the text about too few.
    return accountsIn(this.profile, categories.deposits).length > 1 ? none : tooFew;
  }

  /** Unless the bank has said no, nothing is known of the customer's accounts. */
  private refusal(why: CallFailure, otherwise: string) {
    // The bank's own message comes first; `||` also passes over an empty one.
    const reason = why.errorMsg || (isRefusal(why) ? otherwise : this.errorText.Txt_Unheard);
    return { key: 'error', args: { reason } } as const;
  }
}
