import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** Draws itself into the element that both entry pages keep for the container. */
@Component({
  selector: 'app',
  imports: [RouterOutlet],
  template: '<router-outlet />',
})
export class Root {}
