import { inject, Injectable, signal } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import type { WaysOut } from '#core/controls/words';
import { Lasts } from '#core/session/lasts';
import { ContentService } from '#core/texts/content-service';
import english from './texts/lumora.en.json';

const loadTexts = textsOf('lumora', english);

/** What the market has screen readers say of the arrows beside a carousel. */
interface Arrows {
  readonly Lbl_A11Y_Previous_button?: string;
  readonly Lbl_A11Y_Next_button?: string;
}

/** A market may have no such page. */
const ifAny = <Words>(words: Observable<Words | undefined>): Observable<Partial<Words>> =>
  words.pipe(
    map((some): Partial<Words> => some ?? {}),
    catchError(() => of({})),
  );

/** The engine's own few words. Most are needed when the network is gone, so the English ones are there at once. */
@Injectable({ providedIn: 'root' })
export class EngineTexts {
  @Lasts('page') readonly current = signal(english.engine);

  constructor() {
    const content = inject(ContentService);
    const cards = ['carddashboard_100', 'a11y_attributes.cards_content'] as const;
    forkJoin([
      loadTexts('engine'),
      ifAny(content.loadAndGetContents<WaysOut>('postlogin', 'common-a11y-attributes')),
      ifAny(content.loadAndGetContents<Arrows>('postlogin', ...cards)),
    ]).subscribe(([texts, waysOut, arrows]) =>
      this.current.set({
        ...texts,
        Lbl_Back: waysOut.Lbl_A11Y_Back_Button ?? texts.Lbl_Back,
        Lbl_Close: waysOut.Lbl_A11Y_Close_Button ?? texts.Lbl_Close,
        Lbl_PreviousSlide: arrows.Lbl_A11Y_Previous_button ?? texts.Lbl_PreviousSlide,
        Lbl_NextSlide: arrows.Lbl_A11Y_Next_button ?? texts.Lbl_NextSlide,
      }),
    );
  }
}
