import { Injectable, signal } from '@angular/core';
import { textsOf } from '#core/controls/page-texts';
import { Lasts } from '#core/session/lasts';
import english from './texts/lumora.en.json';

const loadTexts = textsOf('lumora', english);

/** The engine's own few words. Most are needed when the network is gone, so the English ones are there at once. */
@Injectable({ providedIn: 'root' })
export class EngineTexts {
  @Lasts('page') readonly current = signal(english.engine);

  constructor() {
    loadTexts('engine').subscribe((texts) => this.current.set(texts));
  }
}
