/*
 * Draws the samples, a section for each case under its caption, or links to the groups when there
 * are no cases. SamplePage flattens what SHOWN provides into cases, and its template hands
 * component and inputs to the Sample directive, which creates the component in place. What that
 * component emits comes back as text through `reported` and joins the case's reports below it.
 */
import {
  Component,
  Directive,
  EventEmitter,
  inject,
  InjectionToken,
  Input,
  type OnInit,
  Output,
  reflectComponentType,
  type Type,
  ViewContainerRef,
} from '@angular/core';
import type { Observable } from 'rxjs';
import type { Samples } from './sample';

export interface Shown {
  readonly groups: readonly string[];
  readonly group?: string;
  readonly samples: readonly Samples[];
}

export const SHOWN = new InjectionToken<Shown>('what the address asks for');

/**
 * A replacer for JSON.stringify: an event inside an object loses its key, and an output that emits
 * a bare event is reported as its name followed by "undefined".
 */
const withoutDomEvents = (_: string, value: unknown) => (value instanceof Event ? undefined : value);

/** Draws a component with these inputs, and tells what it reports. */
@Directive({ selector: '[sample]' })
export class Sample implements OnInit {
  @Input({ required: true }) sample!: Type<unknown>;
  @Input({ required: true }) inputs!: object;
  @Output() readonly reported = new EventEmitter<string>();

  /**
   * Components created here become siblings after the host's anchor, so a bare ng-container will
   * do as the host.
   */
  private readonly place = inject(ViewContainerRef);

  /**
   * Runs once, when both required inputs are set. A constructor would come too early, and later
   * changes to `inputs` aren't passed on.
   */
  ngOnInit(): void {
    const shown = this.place.createComponent(this.sample);
    for (const [name, value] of Object.entries(this.inputs)) shown.setInput(name, value);
    for (const { propName } of reflectComponentType(this.sample)?.outputs ?? []) {
      // Outputs are read by property name from the instance, not by the alias that templates use.
      const output = (shown.instance as Record<string, Observable<unknown>>)[propName];
      output?.subscribe((value) =>
        this.reported.emit(`${propName} ${JSON.stringify(value, withoutDomEvents)}`),
      );
    }
  }
}

/**
 * Reports are tracked by index because the same text may come twice.
 */
@Component({
  selector: 'app',
  imports: [Sample],
  template: `
    <main class="page-body">
      <h1>{{ shown.group ?? 'Samples' }}</h1>
      @for (one of cases; track one) {
        <section [attr.data-sample]="one.caption">
          <h2>{{ one.caption }}</h2>
          <div [class.several]="one.inputs.length > 1">
            @for (inputs of one.inputs; track inputs) {
              <ng-container
                [sample]="one.component"
                [inputs]="inputs"
                (reported)="one.reports.push($event)"
              />
            }
          </div>
          @for (report of one.reports; track $index) {
            <samp>{{ report }}</samp>
          }
        </section>
      } @empty {
        @for (group of shown.groups; track group) {
          <a [href]="'?group=' + group">{{ group }}</a>
        }
      }
    </main>
  `,
  styles: `
    main.page-body {
      padding-top: var(--space-4);
    }

    h2,
    samp {
      display: block;
      margin-block: var(--space-2);
      color: var(--ink-soft);
      font: var(--text-xs) monospace;
      overflow-wrap: anywhere;
    }

    /* A signature comes as a very long address. */
    samp {
      max-height: 6lh;
      overflow: hidden;
    }

    /* What is fixed to the screen stays with its sample. */
    div {
      contain: layout;
      padding: var(--space-4);
      border-radius: var(--radius-m);
      background: var(--paper);
    }

    /* Widgets bring their own room. */
    div:has(> .lumora-widget) {
      display: block;
      padding: 0;
    }

    /* A footer that sticks to the screen's edge would cover a sample that begins below it. */
    div:has(> .lumora-widget wizard-footer) {
      overflow: hidden;
    }

    .several {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-3);
    }
  `,
})
export class SamplePage {
  protected readonly shown = inject(SHOWN);
  /**
   * A case holds one record of inputs or a list of them; flat() makes both a list, so { a: 1 }
   * becomes [{ a: 1 }]. The template fills `reports` as outputs emit.
   */
  protected readonly cases = this.shown.samples.flatMap(({ component, cases }) =>
    Object.entries(cases).map(([caption, inputs]) => ({
      component,
      caption,
      inputs: [inputs].flat(),
      reports: [] as string[],
    })),
  );
}
