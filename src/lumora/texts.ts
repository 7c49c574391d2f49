import { inject, Injectable, signal } from '@angular/core';
import { catchError, forkJoin, of } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import { Lasts } from '#core/session/lasts';
import { ContentService } from '#core/texts/content-service';
import english from './texts/lumora.en.json';

const loadTexts = textsOf('lumora', english);

/** What the market has screen readers say of the ways out of all its pages. */
interface WaysOut {
  readonly Lbl_A11Y_Back_Button?: string;
  readonly Lbl_A11Y_Close_Button?: string;
}

/** The engine's own few words. Most are needed when the network is gone, so the English ones are there at once. */
@Injectable({ providedIn: 'root' })
export class EngineTexts {
  @Lasts('page') readonly current = signal(english.engine);

  constructor() {
    const waysOut = inject(ContentService)
      .loadAndGetContents<WaysOut>('postlogin', 'common-a11y-attributes')
      .pipe(catchError(() => of<WaysOut>({})));
    forkJoin([loadTexts('engine'), waysOut]).subscribe(([texts, spoken]) =>
      this.current.set({
        ...texts,
        Lbl_Back: spoken.Lbl_A11Y_Back_Button ?? texts.Lbl_Back,
        Lbl_Close: spoken.Lbl_A11Y_Close_Button ?? texts.Lbl_Close,
      }),
    );
  }
}
