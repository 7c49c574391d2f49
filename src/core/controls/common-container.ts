import { Component } from '@angular/core';

/** Holds the screens of a flow. */
@Component({
  selector: 'zorv-common-container',
  template: '<ng-content />',
  styles: ':host { display: block; }',
})
export class CommonContainer {}
