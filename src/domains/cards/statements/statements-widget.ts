import { Component } from '@angular/core';

/** The statements of the current card. */
@Component({ selector: 'statements-widget', template: '' })
export class StatementsWidget {}
