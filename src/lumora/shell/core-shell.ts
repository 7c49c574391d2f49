import { Component, inject } from '@angular/core';
import { Theme } from '../frame/theme';

/** Gives what stands in it the customer's theme. */
@Component({
  selector: 'lumora-core-shell',
  host: { class: 'lumora-app-container bs4-wrapper', '[class]': 'theme.getSegmentTheme()' },
  template: '<ng-content />',
})
export class CoreShell {
  protected readonly theme = inject(Theme);
}
