/*
 * Lays out a page as header, pinned blocks, scrolling body and foot, and steers it from opening to
 * leaving. Every block that gets its values emits on `bindings`; after a quiet spell `settle` ends
 * `arrival`, hands over from the loader, measures the body and looks for a row to scroll to. What
 * must outlive the component, the scroll position and the chosen tabs, lies in the layer's
 * bookmark for this showing. The header's arrow and the layer's back wishes share `goBack`, which
 * falls back on `close`. Subscriptions and clean-up hang on `scope`, which ends with the
 * component.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  type AfterViewInit,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Injector,
  Input,
  type OnInit,
  signal,
  ViewChild,
} from '@angular/core';
import { debounceTime, defer, of, startWith } from 'rxjs';
import { Scope } from '#base/scope';
import { returnToRow } from '#base/screen-names';
import { LoggerService } from '#core/analytics/loggers';
import { outside, slide } from '#core/routing/slide';
import { during } from '#core/session/during';
import { AppStore } from '#core/stores/app-store';
import { RelatedAccordions } from '../engine/accordion-item';
import type { Instructions } from '../engine/binding';
import { EventRunner } from '../engine/event-runner';
import { NESTED_FRAME } from '../engine/nested-page';
import { PageFrame } from '../engine/page-frame';
import type { PlacedWidget } from '../engine/placed-widget';
import { Stage } from '../engine/stage';
import type { PreparedPage } from '../metadata/prepare';
import { AppTip } from '../primitives/app-tip/app-tip';
import { BackToTop } from '../primitives/back-to-top/back-to-top';
import { Button } from '../primitives/button/button';
import { Image } from '../primitives/image/image';
import type { LayoutMetadata } from '../providers/calls';
import { Loader } from '../providers/loader';
import type { Bookmark, Layer, Showing } from '../stack/layer';
import { LayoutStack } from '../stack/layout-stack';
import { EngineTexts } from '../texts';
import { Blocks, holdsBlock } from './blocks';
import { Frame, pageEvent, versionOf } from './frame';
import { NestedLayout } from './nested-layout';
import { PageHeader } from './page-header';
import { PageTip } from './page-tip';
import { ScrollBody } from './scroll-body';
import { ToastList } from './toasts';
import { Tooltips } from './tooltips';

/** Milliseconds without a new value after which the page counts as drawn. */
const settleTime = 300;

/** Draws one page for as long as it lives, as the base page, a modal screen or a sheet. */
@Component({
  selector: 'lumora-widget-layout-engine',
  imports: [AppTip, BackToTop, Blocks, Button, Image, NgTemplateOutlet, PageHeader, ScrollBody, ToastList],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    tabindex: '-1',
    '[id]': 'uniqueLayoutID',
    '[class]': 'themeClass',
    '(keydown.enter)': 'submit($event)',
  },
  providers: [
    EventRunner,
    PageTip,
    RelatedAccordions,
    Tooltips,
    { provide: Stage, useExisting: LayoutStack },
    { provide: Frame, useExisting: LayoutEngine },
    { provide: PageFrame, useExisting: LayoutEngine },
    { provide: NESTED_FRAME, useValue: NestedLayout },
  ],
  template: `
    @let header = showing.header;
    @let options = page.pageOptions;
    <lumora-page-header
      #head
      [header]="header"
      [leadsBack]="leadsBack"
      [isTopmost]="layer.kind !== 'sheet' || !stack.isBottomSheet"
      [action]="options?.headerAction"
      (events)="trigger(page, $event.type, $event.payload)"
      (wayOut)="head.hasArrow ? goBack() : close()"
    />
    <lumora-blocks [class.pinned]="page.pinned.length > 0" [blocks]="page.pinned" />
    <lumora-toasts edge="top" [layer]="layer" />
    <div
      #body="scrollBody"
      class="body"
      scrollBody
      [attr.tabindex]="body.isLong() ? 0 : null"
      [attr.role]="body.isLong() ? 'region' : null"
      [attr.aria-label]="body.isLong() ? head.name() : null"
      [celebrates]="celebration() !== undefined"
      [showBackToTopAfter]="options?.showBackToTopAfter"
      [triggerPercentage]="options?.scrollIndicator?.triggerPercentage"
      (metThreshold)="trigger(page, '__scrollCompleted')"
      (pulled)="pull($event)"
      (keyup)="celebration() ? body.tabPressed($event) : undefined"
    >
      @if (celebration() ?? header.imgBannerSrc ?? header.bannerImage; as picture) {
        <lumora-uiux-v2-image
          variation="banner"
          [class.away]="isSheet && !body.isAtTop()"
          [image]="picture"
          [imgFullScreen]="isSheet"
          [iconAria]="{ ariaLabel: texts().Lbl_ShowMore }"
          (imgIconClick)="layer.isExpanded.set(true)"
        />
      }
      <div class="lv-ph-body" [class.roomy]="options?.showBackToTopAfter">
        @if (header.longTitleText) {
          <h2>{{ header.longTitleText }}</h2>
        }
        @if (header.subTitleText2) {
          <p>{{ header.subTitleText2 }}</p>
        }
        <lumora-blocks [blocks]="page.preparedWidgets" [tip]="appTip" [tipAt]="tipAt" />
      </div>
    </div>
    <div class="foot">
      <div class="floating">
        @if (!tipAt) {
          <ng-container *ngTemplateOutlet="appTip" />
        }
        @if (options?.scrollIndicator && !options?.scrollIndicator?.hiddenUi && !body.isRead()) {
          <lumora-uiux-v2-button
            variation="primary-small"
            icon="c-arrow-down"
            [text]="texts().Btn_ReadOn"
            (action)="body.onward()"
          />
        } @else if (options?.showBackToTopAfter) {
          <lumora-uiux-back-to-top
            [showBttBtn]="body.isFarDown()"
            [btnText]="options?.backToTopText || texts().Lbl_BackToTop"
            (bttBtnClick)="body.toTop()"
          />
        }
      </div>
      <lumora-toasts edge="bottom" [layer]="layer" />
      <lumora-blocks class="lv-footer" [class.lined]="page.footer.length > 0" [blocks]="page.footer" />
    </div>

    <ng-template #appTip>
      @if (tip.view(); as view) {
        <lumora-uiux-v2-app-tip
          [title]="view.title"
          [content]="view.message"
          [buttonText]="view.buttonText"
          [isRelative]="!!tipAt"
          (btnClicked)="tip.appTipEventHandler(page, 'appTipBtnHandler')"
          (closeAction)="tip.appTipEventHandler(page, 'appTipCloseHandler')"
        />
      }
    </ng-template>
  `,
  styles: `
    :host {
      display: flex;
      flex: 1 1 auto;
      flex-direction: column;
      min-height: 0;
      outline: none;
      background: var(--page-ground, var(--paper));
    }

    .body {
      flex: 1 1 auto;
      overflow: hidden auto;
      outline-offset: -3px;
      background: inherit;
      overscroll-behavior: contain;
    }

    @media (prefers-reduced-motion: no-preference) {
      .body {
        scroll-behavior: smooth;
      }
    }

    /* The blocks slide over the picture. */
    .body > lumora-uiux-v2-image {
      position: sticky;
      top: 0;
      display: grid;
    }

    .away {
      visibility: hidden;
    }

    .lv-ph-body {
      position: relative;
      display: flow-root;
      padding-bottom: var(--space-3);
      background: inherit;
    }

    /* The way back to the top covers no row at the end. */
    .roomy {
      padding-bottom: calc(var(--touch) + var(--space-3));
    }

    h2,
    p {
      margin: var(--space-3) var(--space-4) 0;
    }

    p {
      color: var(--ink-soft);
    }

    .foot {
      position: relative;
      padding-bottom: env(safe-area-inset-bottom);
    }

    /* What scrolls goes out of sight softly. */
    .lined::before {
      content: '';
      position: absolute;
      bottom: 100%;
      width: 100%;
      height: var(--space-4);
      background: linear-gradient(transparent, var(--page-ground, var(--paper)));
      pointer-events: none;
    }

    .pinned {
      border-bottom: var(--hairline) solid var(--line);
    }

    .floating {
      position: absolute;
      bottom: 100%;
      display: grid;
      width: 100%;
      pointer-events: none;
    }

    .floating > :not(lumora-uiux-back-to-top) {
      pointer-events: auto;
    }

    .floating > :is(lumora-uiux-v2-button, lumora-uiux-back-to-top) {
      position: static;
      margin: 0 auto var(--space-3);
    }
  `,
})
export class LayoutEngine extends Frame implements OnInit, AfterViewInit {
  private readonly injector = inject(Injector);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly store = inject(AppStore);
  private readonly loader = inject(Loader);
  private readonly logger = inject(LoggerService);
  protected readonly stack = inject(LayoutStack);
  protected readonly tip = inject(PageTip);
  protected readonly texts = inject(EngineTexts).current;
  /**
   * This and `body` are undefined until the view has been made, so what needs them waits for
   * `ngAfterViewInit` or allows for their absence.
   */
  @ViewChild(PageHeader) private readonly head?: PageHeader;
  @ViewChild(ScrollBody) private readonly body?: ScrollBody;

  @Input({ required: true }) layer!: Layer;
  /** One frame draws one page: for another, make another. */
  @Input({ required: true }) showing!: Showing;

  /**
   * Deferred because `showing` is an input and not yet set when the fields are initialised.
   */
  readonly inheritData = defer(() => of(this.showing.params));
  /**
   * Ends at the first `settle`. It is no child of `scope`, so that when the page goes early, the
   * end of `scope` can still tell that it never arrived.
   */
  readonly arrival = new Scope();
  readonly isChild = false;
  /**
   * Has its real value only from `ngOnInit` on, when the layer is known.
   */
  zIndex = 0;
  protected leadsBack = false;
  /** Id of the block at which the page's tip points, if that is there. */
  protected tipAt?: string;
  /** The picture that a view model has asked for. */
  protected readonly celebration = signal<string | undefined>(undefined);
  /** Ends once no block waits for its values. */
  private readonly filling = this.scope.child();
  /**
   * True once a kept position or a marked element has decided where the page stands; after that no
   * marked element moves it.
   */
  private hasScrolled = false;
  /**
   * Holds the answer of `returnToRow`, so the search goes on at later settles until it succeeds.
   */
  private hasReturned = false;

  get isSheet(): boolean {
    return this.layer.kind === 'sheet';
  }

  get layoutId(): string {
    return this.page.id;
  }

  get $metadata$(): LayoutMetadata {
    return versionOf(this.page);
  }

  /**
   * Belongs to the bookmark, not to this component, so a choice is still there when the same
   * showing is drawn again.
   */
  get chosenTabs(): Bookmark['chosenTabs'] {
    return this.layer.bookmarkOf(this.showing).chosenTabs;
  }

  /**
   * A header theme of "night" gives "lumora-theme-night"; without a theme there is no class.
   */
  protected get themeClass(): string {
    const theme = this.showing.header['target-page-theme'];
    return theme ? `lumora-theme-${theme}` : '';
  }

  protected get page(): PreparedPage {
    return this.showing.page;
  }

  ngOnInit(): void {
    const { layer, stack, scope, page } = this;
    // For the lowest layer the index is -1, which gives undefined, and the check below then counts
    // it as no sheet.
    const below = stack.layers()[stack.layers().indexOf(layer) - 1];
    // The first page of a sheet that lies on something other than a sheet has nothing to go back
    // to. With a second page in its history, or on another sheet, it leads back.
    const isFirstSheet = layer.kind === 'sheet' && below?.kind !== 'sheet' && layer.history().length === 1;
    // What the header says wins, even when it says false; only a missing value falls to the rule
    // above.
    this.leadsBack = this.showing.header.showBackArrow ?? !isFirstSheet;
    this.zIndex = stack.zIndexOf(layer);
    this.begin(page);
    const target = page.pageOptions?.appTip?.relativeWidgetId;
    // Only `preparedWidgets` are searched, because only their run of blocks is given the tip. For
    // a target among the pinned blocks or in the footer `tipAt` stays unset, and the tip floats
    // above the foot.
    if (holdsBlock(page.preparedWidgets, target)) this.tipAt = target;
    this.tip.initAppTip(page, scope);
    layer.backWishes.pipe(during(scope)).subscribe(() => this.goBack());
    // The starting value lets a page without any bindings settle too. Each binding starts the wait
    // again: with values at 100 and 350 ms, the page settles at 650 ms.
    this.bindings
      .pipe(startWith(undefined), debounceTime(settleTime), during(scope))
      .subscribe(() => this.settle());
    // A page that goes before its first settle has not called `takeOver` yet, so it does so here.
    scope.onEnd(() => this.arrival.hasEnded || this.loader.takeOver());
  }

  /**
   * The position comes first, for every page; the slide and the focus are only for one that has a
   * direction.
   */
  ngAfterViewInit(): void {
    this.keepPosition();
    const { direction } = this.layer;
    if (!direction) return;
    // Going forward, the page comes in from the right, otherwise from the left.
    slide(this.element, direction === 'forward' ? outside.right : outside.left, 'none');
    // The focus went with the page before, unless a field of this one has taken it. A sheet that closes gives it back first.
    const takeFocus = () =>
      this.element.contains(document.activeElement) || this.element.focus({ preventScroll: true });
    // This hook runs outside an injection context, so the injector has to be passed. Waiting for
    // the render gives the page's own fields the chance to take the focus first.
    afterNextRender(takeFocus, { injector: this.injector });
  }

  override widgetBound(widget: PlacedWidget, instructions: Instructions, isWhole: boolean): void {
    super.widgetBound(widget, instructions, isWhole);
    // Asks for the key, not the value: instructions that name the theme without a picture take the
    // present one away, and those that don't name it leave it.
    if ('celebratoryTheme' in instructions) this.celebration.set(instructions.celebratoryTheme?.image);
  }

  /** Not while the page waits for an outcome: the customer would never learn it. */
  protected goBack(): void {
    if (this.runner.isBusy) return;
    // The page's own handler comes first and replaces the usual way. Without one, an arrow means
    // one step back, and a page without an arrow closes.
    if (pageEvent(this.page, '__backActionHandler')) this.trigger(this.page, '__backActionHandler');
    else if (this.head?.hasArrow) this.stack.back();
    else this.close();
  }

  /**
   * Tells the page's `__drawerClosed` event that it was closed, then takes the layer away. Like
   * `goBack`, it does nothing while the runner is busy.
   */
  protected close(): void {
    if (this.runner.isBusy) return;
    // A page without such an event still needs one to carry the additional event, and "stay"
    // serves for that.
    const closed = pageEvent(this.page, '__drawerClosed') ?? { type: 'stay' };
    const event: object = { buttonType: 'CLOSED' };
    // `leave` is called on its own further down, so it must not rely on `this`.
    const { kind, leave } = this.layer;
    // The key after the spread wins, so CLOSEALLDRAWER goes along whatever the page's own event
    // holds.
    this.runner.run({ ...closed, 'additional-events': [{ type: 'CLOSEALLDRAWER' }] }, { event });
    // For a sheet the events are all there is to do. Any other layer leaves by its own function,
    // and the stack is told to stay.
    if (kind === 'sheet') return;
    leave();
    this.stack.stay();
  }

  /** Enter in a field of a form presses its button. While that rests, it leads to what the form lacks. */
  protected submit(event: Event): void {
    // Only an input within `.entry` counts, so Enter keeps its usual meaning in a text area and on
    // buttons or links.
    const isField = event.target instanceof HTMLInputElement && event.target.closest('.entry');
    const button = this.element.querySelector<HTMLElement>('.lv-submit button');
    // While an input method is composing, Enter accepts the suggested word and must not send the
    // form.
    if (!isField || !button || (event as KeyboardEvent).isComposing) return;
    // What opens at once would take the same key for a press of its first button.
    event.preventDefault();
    // Resting means `aria-disabled` without `aria-busy`. A busy button is clicked like a ready
    // one, and what comes of that is up to the button.
    if (!button.matches('[aria-disabled=true]:not([aria-busy])')) return button.click();
    // Disabled and read-only fields are left out, as the customer could change nothing there.
    const fields = [...this.element.querySelectorAll<HTMLInputElement>('.entry input:enabled:read-write')];
    // A field marked invalid goes before an empty one, wherever they stand: with the second of
    // three empty and the third invalid, the third gets the focus. If neither kind exists, the
    // focus stays.
    (fields.find(({ ariaInvalid }) => ariaInvalid === 'true') ?? fields.find(({ value }) => !value))?.focus();
  }

  /**
   * Both directions switch the waiting blocks, but only pulling down runs the page's event.
   */
  protected pull(isDown: boolean): void {
    this.isPulled.set(isDown);
    if (isDown) this.trigger(this.page, '__pulldown');
  }

  /**
   * Runs after every quiet spell, so often more than once, and each step that may happen only once
   * has its own guard. A list that is still growing asks for another round by emitting on
   * `bindings`; a shimmer just waits for the next value.
   */
  private settle(): void {
    // Only the first settle is the arrival; later ones come from blocks that were bound again or
    // late.
    if (!this.arrival.hasEnded) {
      this.arrival.end();
      this.loader.takeOver();
      if (this.layer.kind === 'sheet')
        this.logger.logMsgToServer(`VIEWCONTAINER BS Page ${this.layoutId} launched`);
    }
    // What waits for its values is shorter than it will be, and so is a list whose rows a slow phone still draws.
    if (this.element.querySelector('lumora-list-view.growing')) this.bindings.next();
    else if (!this.element.querySelector('lv-core-shimmer')) {
      // The last block has its height only once it has been drawn.
      if (!this.filling.hasEnded)
        requestAnimationFrame(() => requestAnimationFrame(() => this.filling.end()));
      // Measured at each settle without a growing list or a shimmer, not just the first, since new
      // values can change the height.
      this.body?.measure();
    }
    // A list comes later than its page.
    if (this.layer.direction === 'backward' && !this.hasReturned)
      this.hasReturned = returnToRow(this.element, { preventScroll: true });
    // Tried even while blocks still wait, as the marked element may be there before them.
    this.getAutoFocusElement();
  }

  /**
   * Notes the scroll position when the page ends and takes up the one noted before.
   */
  private keepPosition(): void {
    const bookmark = this.layer.bookmarkOf(this.showing);
    this.scope.onEnd(() => (bookmark.scrollTop = this.body?.scrollTop ?? 0));
    // Zero is a new page or one left at its top. It returns before `hasScrolled` is set, so a
    // marked element may still be brought into view.
    if (bookmark.scrollTop === 0) return;
    this.hasScrolled = true;
    // `filling` goes along because a page whose blocks still wait for values can be too short to
    // reach the position.
    this.body?.holdAt(bookmark.scrollTop, this.filling);
  }

  /** Brings the one element that asks for it into view, such as the chosen row. Not under a screen reader. */
  private getAutoFocusElement(): void {
    const marked = this.element.querySelectorAll('.lv-autofocus');
    // With two or more marked elements none is preferred, and the page stays where it is.
    // `hasScrolled` keeps later settles from pulling the customer back.
    if (this.hasScrolled || marked.length !== 1 || this.store.getValue('isAccessibilityEnabled')) return;
    this.hasScrolled = true;
    marked[0]?.scrollIntoView({ block: 'start' });
  }
}
