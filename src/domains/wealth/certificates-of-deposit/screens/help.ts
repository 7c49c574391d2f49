import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { controls } from '#core/controls/controls';
import { loadTexts, type Texts } from '../texts';

interface Section {
  readonly title: string;
  readonly lines: readonly string[];
}

/** What customers should know of certificates of deposit. An address can name one of the sections. */
@Component({
  selector: 'certificate-help',
  imports: [AsyncPipe, controls],
  template: `
    @let texts = texts$ | async;
    @let documents = documents$ | async;
    @if (texts && documents) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body">
          @for (section of sectionsIn(texts, documents); track section.title) {
            <section class="card">
              <h2>{{ section.title }}</h2>
              @for (line of section.lines; track line) {
                <p>{{ line }}</p>
              }
            </section>
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
    }

    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class CertificateHelp {
  private readonly helpType = inject(ActivatedRoute).snapshot.queryParamMap.get('helpType');
  protected readonly texts$ = loadTexts('help');
  protected readonly documents$ = loadTexts('documents');

  /** The first says what he reads before each order, too. */
  protected sectionsIn(
    { Sections }: Texts['help'],
    { Papers, Bodies }: Texts['documents'],
  ): readonly Section[] {
    const named = Sections.filter(({ type }) => type === this.helpType);
    return named.length > 0 ? named : [{ title: Papers.Facts, lines: Bodies.Facts }, ...Sections];
  }
}
