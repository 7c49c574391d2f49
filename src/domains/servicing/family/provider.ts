/*
 * Gives a parent the list of his children and, for the chosen one, his card and the functions that
 * fit it. takeChild has to come before the views of a child: it stores him and takes his card in
 * hand, in state shared with the card features. The function list then joins the offered links,
 * the child and the card. A tap goes through a step-up on desktop before it opens a page here or
 * leads on to another feature.
 */
import { inject } from '@angular/core';
import { combineLatest, from, map, type Observable, of, switchMap } from 'rxjs';
import { type Child, FamilyApi } from '#business/api/family-api';
import { LumoraPages } from '#core/app/lumora-pages';
import { CardInHand, CardRoads, stateText, stateWord } from '#domains/cards/manage-cards/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type FunctionId, functionOf, functionsFor } from './family';
import { overseasClick } from './tags';
import { functionsText } from './texts';

/**
 * Each begin fills one of the two: the list page stores the children, the page of a child stores
 * him alone.
 */
interface Visit {
  readonly children?: readonly Child[];
  readonly child?: Child;
}

/** The customer's children, and what he can do for each. */
export class MyFamilyFdm extends LumoraProviderBase {
  private readonly family = inject(FamilyApi);
  private readonly inHand = inject(CardInHand);
  private readonly roads = inject(CardRoads);
  private readonly pages = inject(LumoraPages);
  private readonly text = this.texts(functionsText);
  private readonly stateText = this.texts(stateText);
  private readonly visit = this.pageRoad((): Visit => ({}));

  callChildListApi() {
    return this.load(this.family.getChildList(), {
      ok: ({ childDetails: children }) => {
        this.visit.begin({ children });
        return 'LUMORA_MY_FAMILY_SUCCESS';
      },
      failed: () => 'LUMORA_MY_FAMILY_ERR',
    });
  }

  hasChildren = () => this.visit.live(({ children = [] }) => children.length > 0);
  /**
   * Not the opposite of hasChildren: before the list is there, both are false, so no empty list
   * shows too early.
   */
  hasNoChildren = () => this.visit.live(({ children }) => children?.length === 0);

  getChildList = () =>
    this.visit.live(({ children }) =>
      children?.map(({ childFullName, childCustomerId }) => ({
        title: childFullName,
        imageIcon: 'c-profile',
        payload: childCustomerId,
      })),
    );

  /**
   * Only the id goes along; takeChild finds the child by it in a fresh list.
   */
  choose = ({ payload: childCustomerId }: Tap<string>) =>
    ({ key: 'chosen', args: { childCustomerId } }) as const;

  /** Asks anew: whoever comes back may have changed something. */
  takeChild({ params: { childCustomerId } }: Entry): Observable<'shown' | 'gone' | 'error'> {
    return this.load(this.family.getChildList(), {
      // Gives the child or undefined, so the next step has to tell three cases apart: a child,
      // none, and 'error'.
      ok: ({ childDetails }) => childDetails.find((one) => one.childCustomerId === childCustomerId),
      failed: () => 'error',
    }).pipe(
      switchMap((child) => {
        // Ruled out first, so that a failed call leaves the visit as it was.
        if (child === 'error') return of(child);
        this.visit.begin({ child });
        // 'shown' waits for the card to be taken in hand. A child who is no longer in the list
        // gives 'gone' without asking for a card.
        return child ? this.inHand.takeCardOf(child).pipe(map(() => 'shown' as const)) : of('gone' as const);
      }),
    );
  }

  childNameHeader = () => this.visit.live(({ child }) => child?.childFullName ?? '');

  /**
   * Passes undefined on when the child has no card, so there is nothing to show in the row.
   */
  card = () =>
    this.childsCard().pipe(
      map(
        (card) =>
          card && {
            title: card.title,
            descValue: card.number,
            valueTag: stateWord(card.state, this.stateText),
          },
      ),
    );

  /**
   * combineLatest gives its first list once all three sources have delivered, and a new one
   * whenever the child or the card changes. The label's key is made from the id, except for
   * eStatement, whose key is spelt in lower case. Parental control alone shows a value.
   */
  getFunctionList = () =>
    combineLatest([
      from(this.roads.offered()),
      this.visit.live(({ child }) => child),
      this.childsCard(),
    ]).pipe(
      map(
        ([links, child, card]) =>
          child &&
          functionsFor(card, links).map((id) => ({
            title: id === 'eStatement' ? this.text.Lbl_estatement : this.text[`Lbl_${id}`],
            imageIcon: functionOf(id).icon,
            value: id === 'parentalControl' ? this.wordFor(child) : undefined,
            payload: id,
          })),
      ),
    );

  /** Leads to another feature; the way back from there leads here. A closed step-up leads nowhere. */
  navigateToFunctionPage({ payload: id }: Tap<FunctionId>) {
    // Off desktop the step-up is skipped. On desktop it must be passed before open runs, and null
    // tells the page to stay where it is.
    return (this.isDesktop ? this.stepUp(id) : of(true)).pipe(
      map((hasPassed) => (hasPassed ? this.open(id) : null)),
    );
  }

  /**
   * Only the overseas function is reported; the other taps get no tag.
   */
  getSitecatalystActionForOverseasChildOptionList = (id: FunctionId) =>
    id === 'overseas' ? overseasClick : undefined;

  /** Nothing for a child without one, whatever card was in hand before. */
  private childsCard = () =>
    this.inHand.live((card) =>
      card.cardId === this.visit.state.child?.childDebitCard?.childDebitCardId ? card : undefined,
    );

  /**
   * The argument differs by target: the switch looks up a child, the lock pages take a card. The
   * remaining functions belong to other features, so they are opened by link and the page gets
   * null.
   */
  private open(id: FunctionId) {
    const { childCustomerId, childFullName, childDebitCard } = this.visit.need('child');
    const cardId = childDebitCard?.childDebitCardId;
    if (id === 'parentalControl') return { key: id, args: { childCustomerId } } as const;
    if (id === 'lockSetup' || id === 'unlockSetup') return { key: id, args: { cardId } } as const;
    // The bank knows which account is the child's.
    const params = id === 'eStatement' ? { accountId: childCustomerId, childFullName } : { cardId };
    // The fallback satisfies the type, in which link is optional. The functions that come this far
    // all have one in the table.
    this.pages.leadOn(functionOf(id).link ?? '', params);
    return null;
  }

  /**
   * An unknown setting leaves the row without a word, unlike the page of the switch, which has a
   * text for it.
   */
  private wordFor = ({ parentChildToggleFlag: isOn }: Child): string | undefined =>
    isOn === undefined ? undefined : isOn ? this.text.Txt_On : this.text.Txt_Off;
}
