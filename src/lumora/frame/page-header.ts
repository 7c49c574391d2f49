/*
 * Draws a page's heading together with its tooltip and its progress display. The title starts from
 * the header's own texts, and what a named method answers is then laid over it. Name, labels,
 * tooltip and back arrow are derived from that one title signal and so follow each answer. Once
 * rendered, the name is also given to an enclosing dialog, and the element that the tooltip hangs
 * on is looked up. Taps and tooltip events leave through the outputs.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  linkedSignal,
  type OnInit,
  Output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Header } from '#core/domains/meta-event';
import type { FrameOptions, PageEventKey, TooltipEvent } from '#core/domains/page';
import { AnchoredTooltip } from '../engine/anchored-tooltip';
import { Failures } from '../engine/failures';
import type { HeaderView } from '../engine/views';
import { ProgressBar } from '../primitives/progress-bar/progress-bar';
import { ProgressDots } from '../primitives/progress-stepper/progress-dots';
import { SheetHeader } from '../primitives/sheet-header/sheet-header';
import { FdmApiService } from '../providers/fdm-api-service';
import { Theme } from './theme';

/** The head of a page: the way out, its title as it changes, its action, and how far the customer has come. */
@Component({
  selector: 'lumora-page-header',
  imports: [AnchoredTooltip, ProgressBar, ProgressDots, SheetHeader],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(keydown.escape)': 'closeTooltip($event)' },
  template: `
    <lumora-uiux-v2-bs-header
      [class.visually-hidden]="header.hideBSHeader"
      [hideHeaderIcon]="header.hideBSHeader"
      [headerText]="title().titleText"
      [a11yBSHeaderAria]="aria()"
      [subTitleText]="title().subTitleText ?? header.subTitleText"
      [fullHeightHeaderTextVariation]="header.headerVariation"
      [headerIcon]="hasArrow ? 'c-back' : undefined"
      [headerIconColor]="theme.isBrimlow ? 'brand' : header.headerIconColor"
      [isSubPage]="isTopmost"
      [lineGradient]="isTopmost"
      [rightBtnText]="action?.text"
      [rightBtnIcon]="action && (title().rightBtnIcon ?? action.icon)"
      (iconAction)="wayOut.emit()"
      (rightBtnAction)="events.emit({ type: '__headerAction' })"
    />
    @if (anchor(); as anchor) {
      @if (tooltip(); as view) {
        <lumora-anchored-tooltip [view]="view" [anchor]="anchor" (events)="hear($event, view.payload)" />
      }
    }
    @if (header.noofDots) {
      <lumora-uiux-progress-dots
        [variation]="header.progressSizeVariation"
        [progressWidth]="30"
        [progressDotsList]="dots.slice(0, header.dotProgress ?? 0)"
        [defaultDotsList]="dots.slice(header.dotProgress ?? 0)"
      />
    } @else if (header.progressPercent !== undefined) {
      <lumora-uiux-v2-progress-bar
        [variation]="header.prgbarVariation ?? 'thin'"
        [progessPercent]="header.progressPercent"
      />
    }
  `,
  styles:
    'lumora-uiux-progress-dots, lumora-uiux-v2-progress-bar { padding: var(--space-3) var(--space-4) var(--space-1); }',
})
export class PageHeader implements OnInit {
  private readonly providers = inject(FdmApiService);
  private readonly failures = inject(Failures);
  private readonly life = inject(DestroyRef);
  protected readonly theme = inject(Theme);

  @Input({ required: true }) header!: Header;
  @Input() action?: FrameOptions['headerAction'];
  /** Unless the title's method says otherwise. */
  @Input() leadsBack = false;
  /** At the top of the screen. */
  @Input() isTopmost = false;
  @Output() readonly wayOut = new EventEmitter<void>();
  @Output() readonly events = new EventEmitter<{ readonly type: PageEventKey; readonly payload?: unknown }>();

  protected readonly title = signal<HeaderView>({});
  /**
   * Only null or undefined falls back to the long title. An empty `titleText` counts as given, and
   * the dialog's label is then left as it was.
   */
  readonly name = computed(() => this.title().titleText ?? this.header.longTitleText);
  /**
   * The title's own entries are spread last and win over the two defaults. When a new title has
   * cleared `a11yHeader`, the right button falls back to the action's label and the left icon to
   * the header's.
   */
  protected readonly aria = computed(() => {
    const given = this.title().a11yHeader;
    return {
      rightButton: given?.rightIcon?.[0] ?? { ariaLabel: this.action?.label },
      // Whatever the title is by now, the way out is the same.
      leftIcon: this.header.a11yHeader?.leftIcon,
      ...given,
    };
  });
  /** Once closed, it stays away until the method answers again. */
  protected readonly tooltip = linkedSignal({
    source: this.title,
    computation: ({ headerTooltip }) => (headerTooltip?.showTooltip ? headerTooltip : undefined),
  });
  /**
   * Null until the first render. The template asks for the anchor before the tooltip, so no
   * tooltip is drawn without something to hang on.
   */
  protected readonly anchor = signal<HTMLElement | null>(null);
  /**
   * Only the length matters, as the template cuts the list at `dotProgress`: with 5 dots and a
   * progress of 2, the first 2 are passed as progress and the other 3 as default dots.
   */
  protected dots: readonly unknown[] = [];

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Has to wait for rendering, because the button and the `h1` can only be found once they are
    // in the DOM. Outside a dialog there is nothing to label, and only the anchor is set.
    afterRenderEffect(() => {
      const name = this.name();
      if (name) element.closest('dialog')?.setAttribute('aria-label', name);
      this.anchor.set(element.querySelector(this.action ? 'lumora-uiux-v2-button' : 'h1'));
    });
  }

  get hasArrow(): boolean {
    // An explicit false from the title hides the arrow even where `leadsBack` is true.
    return this.title().showBackArrow ?? this.leadsBack;
  }

  ngOnInit(): void {
    const { headerText, a11yHeader, 'header-text-method': method, noofDots = 0 } = this.header;
    this.dots = Array.from({ length: noofDots });
    // Holds until the method answers, and when it doesn't.
    this.title.set({ titleText: headerText, a11yHeader });
    if (!method) return;
    // The `DestroyRef` is passed by hand because `ngOnInit` runs outside an injection context. The
    // stream is not cut after one value, so a method may change the title as long as the header
    // lives.
    this.providers
      .getData(method)
      .pipe(takeUntilDestroyed(this.life))
      .subscribe({
        next: (answer) => {
          // A bare string is a new title and nothing more. An undefined answer leaves the title as
          // it stands.
          const view =
            typeof answer === 'string' ? { titleText: answer } : (answer as HeaderView | undefined);
          // What was said in place of the title before is not true of a new one.
          const stale = { headerTooltip: undefined, ...(view?.titleText && { a11yHeader: undefined }) };
          // The order of the spreads matters: old values first, then what is cleared, then the
          // answer. If "Cards" arrives over a title with a subtitle, a label and a tooltip, the
          // subtitle stays while the label and the tooltip go. An answer that brings its own label
          // or tooltip puts it back in the last step.
          if (view) this.title.update((before) => ({ ...before, ...stale, ...view }));
        },
        error: (error: unknown) => this.failures.log(method, error),
      });
  }

  /** Where it was opened, the focus is still beside it. A sheet closes only with the next Escape. */
  protected closeTooltip(event: Event): void {
    const tooltip = this.tooltip();
    if (!tooltip) return;
    event.stopPropagation();
    // The payload comes from the tooltip read above, since `hear` empties the signal before it
    // emits.
    this.hear('tooltipClosure', tooltip.payload);
  }

  /**
   * Only the closure takes the tooltip away; other events are passed on while it stays. An
   * undefined payload goes out as an empty object.
   */
  protected hear(type: TooltipEvent, payload: unknown = {}): void {
    if (type === 'tooltipClosure') this.tooltip.set(undefined);
    this.events.emit({ type, payload });
  }
}
