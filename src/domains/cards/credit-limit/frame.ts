import { Component, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { stillBackButton } from '#core/app/still-back-button';
import { LvqPCLIService } from './lvq-pcli-service';

/** The frame of the screens, in the colours of the customer's segment. */
@Component({
  selector: 'pcl',
  imports: [RouterOutlet],
  host: { '[class]': 'theme' },
  template: '<router-outlet />',
  styles: ':host { display: contents; }',
})
export class Pcl {
  readonly theme = inject(LvqPCLIService).getDynamicTheme();

  constructor() {
    stillBackButton();
  }
}
