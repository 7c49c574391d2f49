import { inject, Injectable, signal } from '@angular/core';
import { defer } from 'rxjs';
import { Lasts } from '#core/session/lasts';
import { ContentService } from '#core/texts/content-service';
import english from './texts/lumora.en.json';

/** The engine's own few words. Most are needed when the network is gone, so the English ones are built in. */
@Injectable({ providedIn: 'root' })
export class EngineTexts {
  @Lasts('page') readonly current = signal(english.engine);

  constructor() {
    const content = inject(ContentService);
    defer(() => content.loadAndGetContents<typeof english.engine>('lumora', 'engine')).subscribe({
      next: (texts) => this.current.set(texts),
      error: () => {},
    });
  }
}
