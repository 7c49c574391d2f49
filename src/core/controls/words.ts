import { inject } from '@angular/core';
import { ServiceConfigService } from '#core/calls/service-config';
import { ContentService } from '#core/texts/content-service';
import { addDefaults } from '#core/texts/defaults';
import english from './texts/shell.en.json';

type Words = typeof english.controls;

/** What the market has screen readers say of the ways out of all its pages: "common-a11y-attributes" of "postlogin". */
export interface WaysOut {
  readonly Lbl_A11Y_Back_Button?: string;
  readonly Lbl_A11Y_Close_Button?: string;
}

addDefaults('shell', english);

/** What controls say where the screen names nothing else; in English until the market's texts have come. */
export function controlWords(): () => Words {
  const content = inject(ContentService);
  const services = inject(ServiceConfigService);
  return () => {
    // The page of samples has no bank behind it.
    if (!services.isInstalled) return english.controls;
    const words = content.getContentFromStore<Words>('shell', 'controls') ?? english.controls;
    const spoken = content.getContentFromStore<WaysOut>('postlogin', 'common-a11y-attributes');
    return {
      ...words,
      Lbl_Back: spoken?.Lbl_A11Y_Back_Button ?? words.Lbl_Back,
      Lbl_Close: spoken?.Lbl_A11Y_Close_Button ?? words.Lbl_Close,
    };
  };
}
