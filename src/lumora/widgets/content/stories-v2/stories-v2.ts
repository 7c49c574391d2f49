/*
 * Shows one story at a time out of a list: the backgrounds lie stacked in one grid cell, with the
 * tracks, icons, words and buttons in front. The arrows, the sides of the picture and the end of a
 * track's filling go through `turn`, which reports the end or hands over to `goToSelectedStory`; a
 * tap on a track goes there directly. That method moves `selectedIndex` and clears `givenStory`
 * and `isTaken` with it, so that words, picture and track stay in step. A new list from the page
 * comes through `lvDataChange` instead, which starts over without reporting a move.
 */
import { Component, inject, Input } from '@angular/core';
import { fillInName } from '#base/text';
import type { Changes } from '../../../primitives/core/changes';
import type { UiuxActionEvent } from '../../../primitives/directives/action-event';
import { EngineTexts } from '../../../texts';
import { basics } from '../../core/basics';
import { hasContent } from '../../core/loading';
import { LumoraWidgetBase } from '../../core/widget-base';
import { StoriesBackgroundV2 } from './stories-background-v2';
import type { Story, StoryButton, Turn } from './story';

/**
 * Plays stories over the whole screen. The filling of a story's track is its clock, so there is no timer to stop:
 * it rests under a finger and while the keyboard is in it, and does not run for those who ask for less motion.
 */
@Component({
  selector: 'lumora-widget-basic-v2-stories',
  imports: [basics, StoriesBackgroundV2],
  host: { class: 'lv-whole-page' },
  template: `
    @for (one of storyItems; track $index) {
      <lumora-widget-basic-v2-stories-background
        [showWidget]="$index === selectedIndex"
        [story]="one"
        [variation]="storyVariation"
        [layoutVariation]="storyLayoutVariation"
        (storyBckEventFromStories)="turn($event)"
      />
    }
    <div class="front" [class.resting]="blockedByEngine || isTaken" [lumoraAria]="a11yAria">
      <div class="tracks">
        @for (one of storyItems; track $index) {
          <button
            type="button"
            [style.width.%]="progressTrackPercent ?? 100 / $count"
            [attr.aria-label]="fillInName(texts().Lbl_Slide, { number: $index + 1, count: $count })"
            [attr.aria-current]="$index === selectedIndex"
            (click)="goToSelectedStory($index, $event)"
          >
            <span class="lv-progress-bar" [class]="progressCss" [class.lumora-mr-1]="!$last">
              <span
                class="lv-bar-track"
                [class]="progressCss"
                [class.seen]="$index < selectedIndex"
                [id]="'track-' + $index"
                (animationend)="turn(1)"
              ></span>
            </span>
          </button>
        }
      </div>

      <div class="signs">
        @for (sign of signs; track sign.name) {
          <button
            type="button"
            class="icon-button"
            [class]="sign.name"
            [attr.aria-label]="texts()[sign.label]"
            (click)="sign.turn ? turn(sign.turn, $event) : report('closeIconClicked', $event)"
          >
            <lumora-uiux-v2-image-loader-component
              [src]="this[sign.name] ?? sign.usual"
              [variation]="buttonVariation ?? 'small'"
              [isTouchTargetSupport]="isTouchTargetSupport"
              [adjustViewBox]="true"
              [adjustColor]="false"
              [state]="stateOf(sign.name)"
            />
          </button>
        }
      </div>

      <div class="lv-stack words" aria-live="polite">
        <lumora-uiux-v2-label
          [contentValue]="story?.titleStory"
          [variation]="titleVariation ?? 'primary-strong'"
          [state]="stateOf('titleStory', 'content-first', story?.titleStory)"
          [labelAria]="story?.a11yUIUXAria?.titleStoryAria"
        />
        <lumora-uiux-v2-label
          [contentValue]="story?.descStory"
          [variation]="descVariation"
          [state]="stateOf('descStory', 'content-first', story?.descStory)"
          [labelAria]="story?.a11yUIUXAria?.descStoryAria"
        />
      </div>
      <div class="lv-buttons">
        @for (button of story?.storyButtons; track $index) {
          <lumora-uiux-v2-button
            [class.second]="$index === 1"
            [text]="button.title"
            [variation]="storyButtonVariant ?? 'tertiary-white'"
            [buttonAria]="button.storyButtonAria"
            [state]="button.title ? 'active' : stateOf('storyButton')"
            (action)="tapButton($event, button)"
          />
        }
      </div>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template: 1fr / 100%;
      padding: 0;
      background: var(--brand);
      color: var(--paper);
      user-select: none;
    }

    :host > * {
      grid-area: 1 / 1;
    }

    /* Beside its buttons, taps go through to the picture. */
    .front {
      position: relative;
      display: flex;
      flex-direction: column;
      padding: max(var(--space-2), env(safe-area-inset-top)) var(--space-4)
        max(var(--space-5), env(safe-area-inset-bottom));
      pointer-events: none;
    }

    button,
    lumora-uiux-v2-button {
      color: inherit;
      pointer-events: auto;
    }

    .tracks {
      display: flex;
    }

    .tracks button {
      padding: var(--space-3) 0;
      border: 0;
      background: none;
    }

    .lv-progress-bar {
      display: block;
      overflow: hidden;
      border-radius: var(--radius-s);
      background: var(--veil);
    }

    .lv-bar-track {
      display: block;
      height: 3px;
      background: var(--paper);
      translate: -100%;
    }

    .seen,
    [aria-current='true'] .lv-bar-track {
      translate: 0;
    }

    @media (prefers-reduced-motion: no-preference) {
      [aria-current='true'] .lv-bar-track {
        animation: fill 6s linear;
      }
    }

    :host(:active) .lv-bar-track,
    .front.resting .lv-bar-track,
    .front:has(:focus-visible) .lv-bar-track {
      animation-play-state: paused;
    }

    @keyframes fill {
      from {
        translate: -100%;
      }
    }

    .signs {
      display: grid;
      flex: 1;
      grid-template: '. close' auto 'back on' 1fr / auto auto;
      align-items: center;
      justify-content: space-between;
    }

    .icon-button {
      background: var(--veil);
    }

    .itemCloseIcon {
      grid-area: close;
    }

    .itemPrevIcon {
      grid-area: back;
    }

    .itemNextIcon {
      grid-area: on;
    }

    .words {
      gap: var(--space-2);
    }

    /* The first button is the story's own call. */
    .lv-buttons > :not(.second) {
      flex-grow: 2;
    }
  `,
})
export class StoriesV2 extends LumoraWidgetBase<
  'closeIconClicked' | 'goToSelectedStory' | 'storiesEnded' | 'tapButton'
> {
  /** New stories play from the first. */
  @Input() storyItems?: readonly Story[];
  /** The place of the one that shows. */
  @Input() selectedIndex = 0;
  /** The one whose words show. What the page gives holds until the customer turns to another. */
  @Input() set story(story: Story | undefined) {
    // Kept apart from the list, so that clearing it is enough to bring back the list's own entry.
    // Giving undefined does the same.
    this.givenStory = story;
  }
  get story(): Story | undefined {
    // With 'Today' given at place 0, 'Today' shows; after a turn on, the given story is gone and
    // the entry at place 1 shows. With no list, or a place outside it, this is undefined, which is
    // why the template reads it with `story?.`.
    return this.givenStory ?? this.storyItems?.[this.selectedIndex];
  }
  /** The width of each track, in percent; without one they share the row. */
  @Input() progressTrackPercent?: number;
  /**
   * Put on both the bar and the filling inside it, so a class given here has to suit the two.
   */
  @Input() progressCss?: string;
  /** The looks of a story's texts, its buttons and its background. */
  @Input() titleVariation?: string;
  /**
   * Unlike the title's look, which falls back to 'primary-strong', this one goes to the label as
   * it is, even when undefined.
   */
  @Input() descVariation?: string;
  /**
   * Holds for all buttons of a story; without it they are 'tertiary-white'.
   */
  @Input() storyButtonVariant?: string;
  /**
   * Goes to the background of every story alike, as does the layout.
   */
  @Input() storyVariation?: string;
  @Input() storyLayoutVariation?: string;
  /** The three icons, and their size. */
  @Input() itemCloseIcon?: string;
  /**
   * Without an icon of its own, each sign falls back to the `usual` one in `signs`.
   */
  @Input() itemPrevIcon?: string;
  @Input() itemNextIcon?: string;
  /**
   * Sizes the icons in `signs`, not the story's buttons; 'small' where none is given.
   */
  @Input() buttonVariation?: string;
  @Input() isTouchTargetSupport?: boolean;

  /** The page has not come to rest yet. */
  blockedByEngine = false;

  /**
   * Undefined means that the words come from the list. Only the words and buttons follow it: the
   * pictures are drawn from `storyItems`.
   */
  private givenStory?: Story;
  /** The story waits under whatever its button has opened, until the customer turns it. */
  protected isTaken = false;
  protected readonly texts = inject(EngineTexts).current;
  /**
   * A template reaches only members of its class, so the imported function needs a field. For the
   * second of three tracks it gets number 2 and count 3.
   */
  protected readonly fillInName = fillInName;
  /**
   * Each `name` serves three ends: it is the input that may replace the icon, the CSS class that
   * places the button in the grid, and the key for its state. Renaming one means changing all of
   * these. A sign without a `turn` closes; both -1 and 1 count as true in the template's test. `as
   * const` keeps the names and turns as literal types, which `this[sign.name]` and `turn` rely on.
   */
  protected readonly signs = [
    { name: 'itemCloseIcon', usual: 'c-close', label: 'Lbl_Close', turn: undefined },
    { name: 'itemPrevIcon', usual: 'c-chevron-left', label: 'Lbl_Previous', turn: -1 },
    { name: 'itemNextIcon', usual: 'c-chevron-right', label: 'Lbl_Next', turn: 1 },
  ] as const;

  /**
   * Starts over only when a list with content is replaced. A place or story that arrives in the
   * same change as the new list is kept, so a page can swap the list and choose where to begin in
   * one go.
   */
  override lvDataChange(changes: Changes): void {
    // What a page sets from the start holds for the first stories that come.
    if (!hasContent(changes['storyItems']?.previousValue)) return;
    // A place from the old list may not exist in the new one: from place 2 of three, a list of one
    // story would leave no words to show.
    if (!changes['selectedIndex']) this.selectedIndex = 0;
    // Otherwise the words given for an old story would stand before the new pictures.
    if (!changes['story']) this.givenStory = undefined;
  }

  protected tapButton(tap: UiuxActionEvent, { trackAction }: StoryButton): void {
    // Pauses the filling through the `resting` class. `goToSelectedStory` lifts it, and only when
    // it really moves: a tap on the current track leaves the story resting.
    this.isTaken = true;
    // Sends the story whose words show, which is the page's own where one was given, and not
    // always the entry at `selectedIndex`.
    this.report('tapButton', tap, { story: this.story, trackAction });
  }

  /**
   * Moves one place and settles what happens at both ends. Going back from the first story asks
   * for place -1, which holds no entry, so nothing changes and nothing is reported. `cause` is
   * missing when the track has run out or a side of the picture was tapped; the report then
   * carries no original event.
   */
  protected turn(by: Turn, cause?: Event): void {
    const index = this.selectedIndex + by;
    // With three stories, going on from place 2 gives 3, the length: the end is reported and the
    // third story stays. Without a list the length is undefined and no end is reported.
    if (index === this.storyItems?.length) this.report('storiesEnded', cause);
    else this.goToSelectedStory(index, cause);
  }

  protected goToSelectedStory(index: number, cause?: Event): void {
    const item = this.storyItems?.[index];
    // Places outside the list are refused here, so callers need not check. Going to the story
    // already shown is no move: it reports nothing and keeps the page's given story.
    if (!item || index === this.selectedIndex) return;
    this.selectedIndex = index;
    this.givenStory = undefined;
    this.isTaken = false;
    // Reported last, so whoever reads the widget on hearing of it finds the new place already set.
    // `item` is the list's entry, and `index` counts from 0.
    this.report('goToSelectedStory', cause, { item, index });
  }
}
