import {
  Directive,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  NgZone,
  type OnChanges,
  type OnDestroy,
  Output,
} from '@angular/core';
import type { Chart, ChartConfiguration, UpdateMode } from 'chart.js';
import { Scope } from '#base/scope';

/** A canvas knows no tokens: `paint` turns a colour of the look, in the page's theme, into one that it can draw. */
export type Paint = (colour: string, opacity?: number) => string;

export type ChartPlan = (paint: Paint) => ChartConfiguration<'doughnut'> | ChartConfiguration<'line'>;

/** Names what is used, so that the rest of the library stays out of the download. */
async function loadLibrary(): Promise<typeof Chart> {
  const {
    Chart,
    ArcElement,
    CategoryScale,
    DoughnutController,
    Filler,
    LinearScale,
    LineController,
    LineElement,
    PointElement,
  } = await import('chart.js');
  Chart.register(ArcElement, DoughnutController);
  Chart.register(CategoryScale, Filler, LinearScale, LineController, LineElement, PointElement);
  return Chart;
}

/** Draws a doughnut or a line chart on its canvas, which needs a parent of its own. A new plan changes it in place. */
@Directive({ selector: 'canvas[lumoraChart]' })
export class ChartCanvas implements OnChanges, OnDestroy {
  @Input({ required: true }) lumoraChart!: ChartPlan;
  /** The library's name for the animation of a change. */
  @Input() updateMode?: UpdateMode;
  /** The library has not come. A new canvas tries again. */
  @Output() readonly chartFailed = new EventEmitter<void>();

  private readonly canvas = inject<ElementRef<HTMLCanvasElement>>(ElementRef).nativeElement;
  private readonly zone = inject(NgZone);
  private readonly life = new Scope();
  private chart?: Chart;

  ngOnChanges(): void {
    void this.zone.runOutsideAngular(() =>
      this.life.during(loadLibrary()).then(
        (Library) => this.draw(Library),
        () => this.zone.run(() => this.chartFailed.emit()),
      ),
    );
  }

  ngOnDestroy(): void {
    this.life.end();
    this.chart?.destroy();
  }

  private draw(Library: typeof Chart): void {
    if (!this.canvas.getContext?.('2d')) return;
    const plan = this.lumoraChart(this.paint) as ChartConfiguration;
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const options = { ...plan.options, ...(isCalm && { animation: false as const }) };
    if (!this.chart) {
      this.chart = new Library(this.canvas, { ...plan, options });
      return;
    }
    // The library moves what it knows and draws anew what it does not.
    const { data } = this.chart;
    data.labels = plan.data.labels;
    data.datasets = plan.data.datasets.map((set, place) => Object.assign(data.datasets[place] ?? {}, set));
    this.chart.options = options;
    this.chart.update(this.updateMode);
  }

  private readonly paint: Paint = (colour, opacity = 1) => {
    this.canvas.style.color = colour;
    const channels = getComputedStyle(this.canvas).color.match(/[\d.]+/g) ?? [];
    return `rgba(${channels.slice(0, 3).join(', ')}, ${opacity})`;
  };
}
