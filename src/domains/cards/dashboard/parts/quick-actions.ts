/*
 * Draws a tile for each action that is open to the given card and starts the one tapped. The
 * card's status picks a list from `choices`, `offered` strikes out what the configured rules or a
 * dormant account rule out, and begin() either leads to another screen or hands the action and the
 * card to CardActions. The way to a replacement asks for a step-up first, and leaves what belongs
 * to it in CardManageService and the store before it navigates.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { isDormant } from '#base/account-states';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import type { IconName } from '#core/controls/line-icon';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { type CardAction, CardActions } from '#domains/cards/card-actions/public';
import { cardSettings } from '#domains/cards/card-settings/public';
import { ActionTile } from '#domains/cards/shared/action-tile';
import { type CardState, offersReplacement, setCardStatus } from '#domains/cards/shared/card-state';
import { cardDashboard } from '../entry';
import { type Content, loadTexts } from '../texts';

interface Choice {
  /**
   * Names the text on the tile and also tracks it in the template's loop, so two choices in one
   * list must not share a label.
   */
  readonly label: keyof Content['actions'];
  readonly icon: IconName;
  /**
   * 'replace' and 'settings' are ways to other screens and are handled here. Any CardAction goes
   * on to CardActions.begin() as it is.
   */
  readonly take: CardAction | 'replace' | 'settings';
}

const lock: Choice = { label: 'Btn_Lock', icon: 'lock', take: 'lock' };
const createPin: Choice = { label: 'Btn_CreatePin', icon: 'pin', take: 'createPin' };
const replace: Choice = { label: 'Btn_Replace', icon: 'document', take: 'replace' };
const settings: Choice = { label: 'Btn_Settings', icon: 'settings', take: 'settings' };

/** What a card needs first, it says by itself. */
const choices: Readonly<Record<CardState, readonly Choice[]>> = {
  ACTIVE: [lock, createPin, replace, settings],
  INACTIVE: [settings],
  REISSUE: [settings],
  LOCK: [replace, settings],
  BLOCK: [replace, settings],
};

/** What the customer can do with the current card. */
@Component({
  selector: 'quick-actions',
  imports: [ActionTile, AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      @for (choice of offered; track choice.label) {
        <button type="button" action-tile [icon]="choice.icon" (click)="begin(choice)">
          {{ texts[choice.label] }}
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: var(--row);
      justify-content: space-evenly;
      gap: var(--space-2);
    }
  `,
})
export class QuickActions {
  private readonly actions = inject(CardActions);
  private readonly manage = inject(CardManageService);
  private readonly stepUp = inject(StepUp);
  private readonly animation = inject(AnimationService);
  private readonly store = inject(AppStore);
  /**
   * Fields are set from top to bottom, so this one has to stay below `store`. The rules are read
   * once, when the component is made.
   */
  private readonly rules = this.store.getGlobalConfig().functionsEligible;

  protected readonly texts$ = loadTexts('actions');

  @Input({ required: true }) card!: Card;

  protected get offered(): readonly Choice[] {
    const isAsleep = isDormant(this.card.cardStatus);
    // Only an explicit false removes a tile. 'settings' has no entry, so its lookup gives
    // undefined and it stays in every state. A missing lockAndUnlock keeps the lock, too. For
    // example, an ACTIVE card that is not dormant, with lockAndUnlock false and the other two
    // allowed, gets createPin, replace and settings.
    const isOffered: Partial<Record<Choice['take'], boolean>> = {
      lock: !isAsleep && this.rules.lockAndUnlock !== false,
      createPin: !isAsleep && this.actions.showAtmPinForLogo(this.card),
      replace: offersReplacement(this.rules),
    };
    return choices[setCardStatus(this.card, this.rules)].filter(({ take }) => isOffered[take] !== false);
  }

  protected begin({ take }: Choice): void {
    if (take === 'replace') this.goToReplaceCard();
    else if (take === 'settings') this.goToSettings();
    else this.actions.begin(take, this.card);
  }

  private goToSettings(): void {
    const queryParams = { cardListcloakedNo: this.card.encodedCardNumber };
    this.animation.routingService('forward', '', cardSettings, { queryParams });
  }

  /** The way back from there brings the parameters along. */
  private goToReplaceCard(): void {
    // Taken before the step-up begins, so that everything after it concerns the card that was
    // tapped, even if the input has changed by then.
    const { encodedCardNumber, cardName } = this.card;
    this.stepUp.afterProof('ReplaceCard400', () => {
      // Set inside the callback, so that the mark and the chosen card are left only after the
      // proof. The navigation comes last, when all of it is in place.
      this.manage.isReplacementProved = true;
      this.manage.preSelectedCardToReplace_Cloaked = [encodedCardNumber];
      this.manage.backAdditionalParams = { cardListcloakedNo: encodedCardNumber, cardTitle: cardName };
      this.store.addCustStore('CBROriginUrl', `/${cardDashboard}`);
      this.animation.routingService('upward', '', 'postlogin/managecard/replacecard_400');
    });
  }
}
