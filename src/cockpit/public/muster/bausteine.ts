import { HuelleCockpit } from '../ui/huelle.ts';
import { VLKonsole } from '../ui/konsole.ts';

HuelleCockpit({ titel: 'Bausteine', beiwerk: 'Jeder Teil in jedem Zustand' });
void VLKonsole;
