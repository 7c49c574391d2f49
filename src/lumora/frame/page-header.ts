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
import { type HeaderAria, SheetHeader } from '../primitives/sheet-header/sheet-header';
import { FdmApiService } from '../providers/fdm-api-service';
import { EngineTexts } from '../texts';
import { Theme } from './theme';

interface Title {
  readonly titleText?: string;
  readonly a11yHeader?: HeaderAria;
}

/** The head of a page: the way out, its title as it changes, and how far the customer has come. */
@Component({
  selector: 'lumora-page-header',
  imports: [SheetHeader],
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
    @if (steps; as steps) {
      <div
        role="progressbar"
        [attr.aria-label]="texts().Lbl_Progress"
        [attr.aria-valuenow]="header.dotProgress ?? header.progressPercent"
        [attr.aria-valuemax]="header.noofDots ?? 100"
      >
        @for (done of steps; track $index) {
          <span [style.--done.%]="done"></span>
        }
      </div>
    }
  `,
  styles: `
    [role='progressbar'] {
      display: flex;
      gap: var(--space-1);
      padding: var(--space-2) var(--space-4);
    }

    span {
      flex: 1;
      height: var(--space-1);
      border-radius: var(--space-1);
      background: linear-gradient(to right, var(--action) var(--done), var(--line) 0);
    }
  `,
})
export class PageHeader implements OnInit {
  private readonly providers = inject(FdmApiService);
  private readonly failures = inject(Failures);
  private readonly life = inject(DestroyRef);
  protected readonly theme = inject(Theme);
  protected readonly texts = inject(EngineTexts).current;

  @Input({ required: true }) header!: Header;
  @Input() leadsBack = false;
  /** At the top of the screen. */
  @Input() isTopmost = false;
  @Output() readonly wayOut = new EventEmitter<void>();

  protected readonly title = signal<Title>({});
  /** Per cent that are done of each. */
  protected steps?: readonly number[];

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const name = this.title().titleText ?? this.header.longTitleText;
      if (name) element.closest('dialog')?.setAttribute('aria-label', name);
    });
  }

  ngOnInit(): void {
    const {
      headerText,
      'header-text-method': method,
      noofDots,
      dotProgress = 0,
      progressPercent,
    } = this.header;
    if (noofDots) this.steps = Array.from({ length: noofDots }, (_, step) => (step < dotProgress ? 100 : 0));
    else if (progressPercent !== undefined) this.steps = [progressPercent];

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
