import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { controls } from '#core/controls/controls';

/** Holds the screens of the FPS registration. */
@Component({
  selector: 'app-fps-registerkrq',
  imports: [controls, RouterOutlet],
  template: '<zorv-common-container><router-outlet /></zorv-common-container>',
})
export class FpsRegisterShellComponent {}
