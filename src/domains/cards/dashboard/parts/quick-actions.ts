import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { type CardAction, CardActions } from '#domains/cards/card-actions/public';
import { type CardState, offersReplacement, setCardStatus } from '../card-state';
import { cardDashboard } from '../entry';
import { type Content, loadTexts } from '../texts';

interface Choice {
  readonly label: keyof Content['actions'];
  readonly icon: IconName;
  readonly take: CardAction | 'replace';
}

const lock: Choice = { label: 'Btn_Lock', icon: 'lock', take: 'lock' };
const createPin: Choice = { label: 'Btn_CreatePin', icon: 'pin', take: 'createPin' };
const replace: Choice = { label: 'Btn_Replace', icon: 'document', take: 'replace' };

/** What a card needs first, it says by itself. */
const choices: Readonly<Record<CardState, readonly Choice[]>> = {
  ACTIVE: [lock, createPin, replace],
  INACTIVE: [],
  REISSUE: [],
  LOCK: [replace],
  BLOCK: [replace],
};

/** What the customer can do with the current card. */
@Component({
  selector: 'quick-actions',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @for (choice of offered; track choice.label) {
        <button type="button" (click)="begin(choice)">
          <line-icon class="round" [name]="choice.icon" />
          {{ texts[choice.label] }}
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      justify-content: space-evenly;
      gap: var(--space-2);
    }

    button {
      display: grid;
      flex: 0 1 6rem;
      justify-items: center;
      gap: var(--space-1);
      padding: var(--space-1) 0;
      border: 0;
      background: none;
      font-size: var(--text-s);
      cursor: pointer;
    }

    line-icon {
      font-size: 1.125rem;
      transition: scale var(--quick) var(--ease);
    }

    button:active > line-icon {
      scale: 0.92;
    }
  `,
})
export class QuickActions {
  private readonly actions = inject(CardActions);
  private readonly manage = inject(CardManageService);
  private readonly stepUp = inject(StepUp);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly store = inject(AppStore);
  private readonly rules = this.store.getGlobalConfig().functionsEligible;

  protected readonly texts$ = loadTexts('actions');

  @Input({ required: true }) card!: Card;

  protected get offered(): readonly Choice[] {
    const isOffered: Partial<Record<Choice['take'], boolean>> = {
      lock: this.rules.lockAndUnlock !== false,
      createPin: this.rules.atmPin !== false,
      replace: offersReplacement(this.rules),
    };
    return choices[setCardStatus(this.card, this.rules)].filter(({ take }) => isOffered[take] !== false);
  }

  protected begin({ take }: Choice): void {
    if (take === 'replace') this.goToReplaceCard();
    else this.actions.begin(take, this.card);
  }

  /** The way back from there brings the parameters along. */
  private goToReplaceCard(): void {
    const { encodedCardNumber, cardName } = this.card;
    this.stepUp.begin({ group: 'authentication', screen: 'ReplaceCard400' }).subscribe({
      next: (isPassed) => {
        if (!isPassed) return;
        this.manage.preSelectedCardToReplace_Cloaked = [encodedCardNumber];
        this.manage.backAdditionalParams = { cardListcloakedNo: encodedCardNumber, cardTitle: cardName };
        this.store.addCustStore('CBROriginUrl', `/${cardDashboard}`);
        this.animation.routingService('upward', '', 'postlogin/managecard/replacecard_400');
      },
      error: (error: object) => this.utils.notifyError(error),
    });
  }
}
