import { inject } from '@angular/core';
import { ServiceConfigService } from '#core/calls/service-config';
import { ContentService } from '#core/texts/content-service';
import { addDefaults } from '#core/texts/defaults';
import english from './texts/shell.en.json';

type Words = typeof english.controls;

addDefaults('shell', english);

/** What controls say where the screen names nothing else; in English until the shell's texts have come. */
export function controlWords(content = inject(ContentService)): () => Words {
  const services = inject(ServiceConfigService);
  // The page of samples has no bank behind it.
  return () =>
    (services.isInstalled && content.getContentFromStore<Words>('shell', 'controls')) || english.controls;
}
