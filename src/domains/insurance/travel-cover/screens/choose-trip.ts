/*
 * Asks for the destination, the party and the days of a trip, within the limits of an offer that
 * is loaded first. The trip lives in the state of travelCoverRoad and not in the component: change
 * and resetState write it there, and the getter reads it back for the template. A hindrance in the
 * answer takes the place of the whole form. Otherwise the plans can be opened once the offer is
 * there and isChosen accepts the trip.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { type Day, showDay, today } from '#base/days';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { DirectAsiaService } from '../direct-asia-service';
import { TravelCoverExit } from '../exit';
import { CoverHindrance } from '../parts/cover-hindrance';
import type { CoverType, Offer } from '../records';
import { resetState, steps, travelCoverRoad } from '../road';
import { loadTexts, type Texts } from '../texts';
import {
  type Coverage,
  isChosen,
  lastDayToEnd,
  lastDayToStart,
  startingOn,
  type Trip,
  withCoverType,
} from '../trip';

const coverages: readonly Coverage[] = ['single', 'annual'];
/**
 * The list to choose from keeps this order, since coverTypesIn only filters it.
 */
const coverTypes: readonly CoverType[] = ['Individual', 'Family', 'Group'];

/** What is insured: where to, who, and when. */
@Component({
  selector: 'choose-trip',
  imports: [AsyncPipe, controls, CoverHindrance],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Trip" (back)="exit.leave()" />
        @if (offer.value?.hindrance; as kind) {
          <cover-hindrance [kind]="kind" />
        } @else {
          <main class="page-body">
            @if (offer.value?.found; as known) {
              <p>{{ texts.Txt_Trip }}</p>
              <zorv-button-toggle
                [attr.aria-label]="texts.Lbl_Coverage"
                [buttonList]="coveragesIn(texts)"
                (selectedOptionBtn)="resetState($event.id)"
              />
              <zorv-custom-select
                [desc]="texts.Txt_DirectAsia_Select_Label_destination"
                [options]="regionsOf(known)"
                [chosen]="trip.destination?.id ?? ''"
                (newValue)="selectDestination($event, known)"
              />
              <zorv-custom-select
                [desc]="texts.Lbl_CoverType"
                [options]="coverTypesIn(texts, known)"
                [chosen]="trip.coverType ?? ''"
                (newValue)="change(withCoverType(trip, $event, known))"
              />
              @if (trip.coverType; as coverType) {
                @let sizes = known.partySizes[coverType];
                @if (sizes.adults.length > 1) {
                  <zorv-custom-select
                    [desc]="coverType === 'Group' ? texts.Lbl_Travellers : texts.Lbl_Adults"
                    [options]="countsIn(sizes.adults)"
                    [chosen]="trip.adults.toString()"
                    (newValue)="change({ adults: +$event })"
                  />
                }
                @if (sizes.children.length > 1) {
                  <zorv-custom-select
                    [desc]="texts.Lbl_Children"
                    [options]="countsIn(sizes.children)"
                    [chosen]="trip.children.toString()"
                    (newValue)="change({ children: +$event })"
                  />
                }
              }
              <date-field
                [label]="trip.coverage === 'annual' ? texts.Lbl_AnnualStart : texts.Lbl_Start"
                [first]="today"
                [last]="lastDayToStart(known)"
                [day]="trip.startsOn"
                [impossibleText]="possibleDays(texts, today, lastDayToStart(known))"
                (dayChange)="change(startingOn(trip, $event, known))"
              />
              @if (trip.coverage === 'single') {
                <date-field
                  [label]="texts.Lbl_End"
                  [first]="trip.startsOn || today"
                  [last]="lastDayToEnd(trip, known)"
                  [day]="trip.endsOn"
                  [impossibleText]="possibleDays(texts, trip.startsOn || today, lastDayToEnd(trip, known))"
                  (dayChange)="change({ endsOn: $event })"
                />
              } @else {
                <p>{{ texts.Txt_Annual }}</p>
              }
            } @else {
              <loading-state [of]="offer" [failure]="texts.Txt_unable_to_load" [retry]="texts.Txt_retry" />
            }
          </main>
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Plans"
              [disabled]="!offer.value || !isChosen(trip)"
              (onTapEmitter)="showPlans()"
            />
          </div>
        }
      </zorv-page>
    }
  `,
})
export class ChooseTrip {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(DirectAsiaService);
  protected readonly exit = inject(TravelCoverExit);
  protected readonly texts$ = loadTexts('da200');
  /**
   * The first day on which a trip can start, and also the first on which it can end as long as no
   * start is chosen.
   */
  protected readonly today = today();
  /**
   * A template reaches only what the class has, so this and the imported functions below are held
   * as fields.
   */
  protected readonly isChosen = isChosen;
  protected readonly lastDayToEnd = lastDayToEnd;
  protected readonly lastDayToStart = lastDayToStart;
  /**
   * Another coverage empties far more than the days: the plan, the options, both codes, the
   * premium and the other travellers go too. The offer stays, so the form needn't load again.
   */
  protected readonly resetState = resetState;
  protected readonly startingOn = startingOn;
  protected readonly withCoverType = withCoverType;
  /**
   * The offer is also put in the shared state, for the steps after this one. An answer without
   * found overwrites an earlier offer with undefined, so an old one doesn't linger.
   */
  protected readonly offer = new Loading(() =>
    this.service.getOffer().pipe(tap(({ found }) => (travelCoverRoad.state.offer = found))),
  );

  /**
   * Read afresh each time, because change puts a new object in place of the trip. A copy in a
   * field would be out of date after the first choice.
   */
  protected get trip(): Trip {
    return travelCoverRoad.state.trip;
  }

  protected coveragesIn({ Txt_Coverages }: Texts['da200']) {
    return coverages.map((id) => ({ id, label: Txt_Coverages[id], selected: id === this.trip.coverage }));
  }

  protected coverTypesIn({ Txt_CoverTypes }: Texts['da200'], { relationshipTypes }: Offer) {
    return coverTypes
      .filter((type) => relationshipTypes[type])
      .map((value) => ({ value, label: Txt_CoverTypes[value] }));
  }

  protected regionsOf({ travel }: Offer) {
    return travel.region.map(({ id, value }) => ({ value: id, label: value }));
  }

  protected countsIn(counts: readonly number[]) {
    // The select works with strings, and the template turns the choice back into a number: 2 is
    // offered as '2' and stored as 2.
    return counts.map((count) => ({ value: String(count), label: String(count) }));
  }

  protected possibleDays({ Err_Until, Err_From }: Texts['da200'], first: Day, last: Day): string {
    // An empty last day means that there is no limit, and then the message that names only a
    // beginning is used. Otherwise the one with an end is filled in.
    return fillIn(last ? Err_Until : Err_From, { first: showDay(first), last: showDay(last) });
  }

  protected selectDestination(id: string, { travel }: Offer): void {
    // The whole region is stored, not just its id. An id that isn't in the offer leaves the trip
    // without a destination.
    this.change({ destination: travel.region.find((region) => region.id === id) });
  }

  /** Whatever changes has another price. */
  protected change(changes: Partial<Trip>): void {
    // The trip and the premium are written together, so that no old price stays with a new trip.
    // The plan and the options are kept: the plan screen later drops those that the new trip
    // doesn't have.
    Object.assign(travelCoverRoad.state, { trip: { ...this.trip, ...changes }, premium: undefined });
  }

  protected showPlans(): void {
    // Nothing is handed over here, as the plan screen reads the trip from the shared state.
    this.animation.routingService('forward', '', steps.plan);
  }
}
