import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { Router } from '@angular/router';
import { type Observable, tap } from 'rxjs';
import { onlyOne } from '#base/told';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { ChosenInvestor } from './chosen-investor';
import type { FundAccount } from './fund-records';
import { wayToKnowledge } from './way-to-knowledge';
import { profileAddress, wayToRiskProfile } from './way-to-risk-profile';

/** The customer alone, or with others. */
interface Investor {
  readonly relationshipId: string;
  readonly relationshipTitle: string;
  readonly isJoint: boolean;
  /** For investing across the border. */
  readonly isGba?: boolean;
  /** As the bank has checked before they invest in funds. */
  readonly hasProfile?: boolean;
  readonly knowsFunds?: boolean;
}

interface Question<One extends Investor, Obstacle extends string> {
  readonly product: 'bond' | 'fund';
  readonly ask: () => Observable<readonly One[]>;
  readonly accountsOf: (investor: One) => readonly FundAccount[];
  /**
   * What keeps them from investing. "profile" and "knowledge" can be put right; an "account" takes no orders; of those who
   * are "unchecked" nobody knows, until the bank can be asked again.
   */
  readonly obstacleOf: (investor: One) => Obstacle | undefined;
  /** The obstacle in the bank's own words, where it has some. */
  readonly reasonOf?: (investor: One) => string | undefined;
  /** They bear a mark, such as those who invest across the border. */
  readonly isMarked?: (investor: One) => boolean;
  /** What the pages where he puts it right are to know of them. */
  readonly factsOf?: (investor: One) => Readonly<Record<string, string>>;
  /** For analytics. */
  readonly stopped?: (obstacle: Obstacle) => void;
  /** @param isOnly There was nobody to choose from: the way back leads past the question. */
  readonly goOn: (investor: One, isOnly: boolean) => void;
}

/**
 * For whom the customer invests: it decides what suits. Nobody is asked who invests only alone, or has said it in this visit
 * already. On his way back he can choose others. `<investor-choice>` draws it.
 */
export class InvestorChoice<One extends Investor, Obstacle extends string> {
  private readonly common = inject(CommonService);
  private readonly wayBack = inject(WayBack);
  private readonly investor = inject(ChosenInvestor);
  private readonly toKnowledge: ReturnType<typeof wayToKnowledge>;
  private readonly openRiskProfile = wayToRiskProfile();
  readonly all: Loading<readonly One[]>;
  isStopped = false;
  stopped?: One;
  /** Stays while its sheet sinks. */
  obstacle?: Obstacle;

  constructor(readonly question: Question<One, Obstacle>) {
    this.toKnowledge = wayToKnowledge(question.product);
    const isBack = inject(Router).currentNavigation()?.trigger === 'popstate';
    this.all = new Loading(() =>
      question.ask().pipe(
        tap((all) => {
          const only = onlyOne(all);
          const known = only ?? (isBack ? undefined : all.find(this.investor.isChosen));
          if (known) this.choose(known, known === only);
        }),
      ),
    );
  }

  choose(investor: One, isOnly = false): void {
    const obstacle = this.question.obstacleOf(investor);
    this.isStopped = obstacle !== undefined;
    if (obstacle) {
      Object.assign(this, { obstacle, stopped: investor });
      this.question.stopped?.(obstacle);
    } else {
      this.investor.choose(investor);
      this.question.goOn(investor, isOnly);
    }
  }

  putRight(): void {
    const { stopped } = this;
    if (this.obstacle === 'unchecked') {
      this.isStopped = false;
      return this.all.again();
    }
    const facts = stopped && this.question.factsOf?.(stopped);
    if (this.obstacle === 'knowledge') return this.toKnowledge(facts);
    const relationshipId = stopped?.relationshipId;
    if (this.question.product === 'fund') return this.openRiskProfile(relationshipId, stopped, facts);
    this.wayBack.leadOn(profileAddress(this.common, relationshipId, undefined, facts));
  }
}

interface ChoiceTexts<Obstacle extends string> {
  readonly Txt_Choose: string;
  readonly Lbl_Single: string;
  readonly Lbl_Joint: string;
  /** Of those who bear a mark. */
  readonly Lbl_Marked?: string;
  readonly Lbl_Gba?: string;
  readonly Txt_NoAccount: string;
  readonly Txt_None: string;
  readonly Obstacles: Readonly<
    Record<Obstacle, Readonly<Record<'note' | 'title' | 'text' | 'yes' | 'no', string>>>
  >;
  readonly Err_Load: string;
}

@Component({
  selector: 'investor-choice',
  imports: [controls],
  template: `
    @if (of.all.value; as all) {
      @if (all.length) {
        <p>{{ texts.Txt_Choose }}</p>
        <div class="card">
          @for (one of all; track one.relationshipId) {
            <button type="button" list-row (click)="chosen.emit(); of.choose(one)">
              {{ one.relationshipTitle }}
              <small>{{ one.isJoint ? texts.Lbl_Joint : texts.Lbl_Single }}</small>
              @if (one.isGba) {
                <small>{{ texts.Lbl_Gba }}</small>
              }
              @if (of.question.isMarked?.(one)) {
                <small>{{ texts.Lbl_Marked }}</small>
              }
              @for (account of of.question.accountsOf(one); track account.accountId) {
                <small>{{ account.accountName }} {{ account.displayAccountNumber }}</small>
              } @empty {
                @if (of.question.obstacleOf(one) !== 'account') {
                  <small>{{ texts.Txt_NoAccount }}</small>
                }
              }
              @if (of.question.obstacleOf(one); as obstacle) {
                <small class="stopped">{{
                  of.question.reasonOf?.(one) ?? texts.Obstacles[obstacle].note
                }}</small>
              }
            </button>
          }
        </div>
      } @else {
        <p class="empty-list">{{ texts.Txt_None }}</p>
      }
    } @else {
      <loading-state [of]="of.all" [failure]="texts.Err_Load" />
    }
    @if (of.obstacle; as obstacle) {
      @let words = texts.Obstacles[obstacle];
      <question-sheet
        [status]="of.isStopped"
        [title]="words.title"
        [text]="(of.stopped && of.question.reasonOf?.(of.stopped)) ?? words.text"
        [yesText]="words.yes"
        [noText]="words.no"
        (yes)="solved.emit(obstacle); of.putRight()"
        (no)="of.isStopped = false"
      />
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .stopped {
      color: var(--bad);
    }
  `,
})
export class InvestorChoiceView<One extends Investor, Obstacle extends string> {
  @Input({ required: true }) of!: InvestorChoice<One, Obstacle>;
  @Input({ required: true }) texts!: ChoiceTexts<Obstacle>;
  /** He has tapped on one of them. */
  @Output() readonly chosen = new EventEmitter<void>();
  /** He goes to put this right. */
  @Output() readonly solved = new EventEmitter<Obstacle>();
}
