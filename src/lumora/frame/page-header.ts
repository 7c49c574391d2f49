import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  type OnInit,
  Output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Header } from '#core/domains/meta-event';
import { Failures } from '../engine/failures';
import { ProgressBar } from '../primitives/progress-bar/progress-bar';
import { ProgressDots } from '../primitives/progress-stepper/progress-dots';
import { type HeaderAria, SheetHeader } from '../primitives/sheet-header/sheet-header';
import { FdmApiService } from '../providers/fdm-api-service';
import { Theme } from './theme';

interface Title {
  readonly titleText?: string;
  readonly a11yHeader?: HeaderAria;
}

/** The head of a page: the way out, its title as it changes, and how far the customer has come. */
@Component({
  selector: 'lumora-page-header',
  imports: [ProgressBar, ProgressDots, SheetHeader],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <lumora-uiux-v2-bs-header
      [class.visually-hidden]="header.hideBSHeader"
      [hideHeaderIcon]="header.hideBSHeader"
      [headerText]="title().titleText"
      [a11yBSHeaderAria]="title().a11yHeader"
      [subTitleText]="header.subTitleText"
      [fullHeightHeaderTextVariation]="header.headerVariation"
      [headerIcon]="leadsBack ? 'c-back' : undefined"
      [headerIconColor]="theme.isBrimlow ? 'brand' : header.headerIconColor"
      [stopPanning]="isTopmost"
      [lineGradient]="isTopmost"
      (iconAction)="wayOut.emit()"
    />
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
  styles: 'lumora-uiux-v2-bs-header + * { padding: var(--space-3) var(--space-4) var(--space-1); }',
})
export class PageHeader implements OnInit {
  private readonly providers = inject(FdmApiService);
  private readonly failures = inject(Failures);
  private readonly life = inject(DestroyRef);
  protected readonly theme = inject(Theme);

  @Input({ required: true }) header!: Header;
  @Input() leadsBack = false;
  /** At the top of the screen. */
  @Input() isTopmost = false;
  @Output() readonly wayOut = new EventEmitter<void>();

  protected readonly title = signal<Title>({});
  protected dots: readonly unknown[] = [];

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const name = this.title().titleText ?? this.header.longTitleText;
      if (name) element.closest('dialog')?.setAttribute('aria-label', name);
    });
  }

  ngOnInit(): void {
    const { headerText, 'header-text-method': method, noofDots = 0 } = this.header;
    this.dots = Array.from({ length: noofDots });
    // Holds until the method answers, and when it doesn't.
    this.title.set({ titleText: headerText });
    if (!method) return;
    this.providers
      .getData(method)
      .pipe(takeUntilDestroyed(this.life))
      .subscribe({
        next: (title) => title && this.title.set(typeof title === 'string' ? { titleText: title } : title),
        error: (error: unknown) => this.failures.log(method, error),
      });
  }
}
