; What the Windows installer does beside copying files.

; A running booth keeps its files locked, so it is asked to end. Whatever is left after that, the packer's
; own check ends.
!macro customInit
  ${If} ${FileExists} "$INSTDIR\Velmaris.exe"
    ExecWait '"$INSTDIR\Velmaris.exe" --beenden'
    Sleep 3000
  ${EndIf}
!macroend

!macro customInstall
  CreateShortCut "$SMPROGRAMS\Velmaris reparieren.lnk" "$INSTDIR\Velmaris.exe" "--reparieren"
!macroend

!macro customUnInstall
  Delete "$SMPROGRAMS\Velmaris reparieren.lnk"
!macroend
