import { Component } from '@angular/core';

/** What the container shows while another generation has the screen. */
@Component({ selector: 'app-blank', template: '' })
export class Blank {}
