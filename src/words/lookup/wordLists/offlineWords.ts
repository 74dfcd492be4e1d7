// Made by services/content/makeWordLists.ts. One word a line, the most used first; its number is its line.
const WORDS = `the
be
and
of
in
to
have
it
for
he
that
you
with
on
do
not
they
this
at
but
by
say
we
his
she
from
or
as
what
can
their
would
will
go
get
which
all
who
her
an
make
there
one
time
up
so
my
about
year
when
see
I see
take
into
could
out
if
its
then
come
your
people
two
now
other
know
these
no
like
also
first
how
give
look
only
new
our
want
use
good
some
very
well
day
man
find
because
think
him
may
May
those
thing
should
here
back
down
just
child
between
over
three
woman
work
too
more
last
than
need
put
world
feel
ask
old
call
school
great
high
never
any
where
might
must
many
really
show
why
tell
hand
again
country
number
place
family
after
through
week
help
small
under
off
still
yes
house
always
run
big
next
become
question
play
night
four
move
hear
right
word
write
talk
leave
home
month
let
try
head
eye
water
young
room
long
another
live
most
same
book
something
much
five
often
study
job
problem
while
student
keep
us
mother
car
a little
million
meet
today
stand
turn
name
sit
begin
hour
idea
each
kind
body
early
few
a few
start
second
every
face
together
city
hold
father
during
bad
door
without
however
minute
bring
different
black
read
before
low
way
speak
fact
six
story
game
late
team
girl
believe
money
road
win
white
open
important
party
both
happen
follow
full
learn
watch
morning
parent
walk
art
pay
class
food
history
foot
boy
change
information
teacher
yet
far
wait
friend
although
little
even
air
government
since
paper
behind
nothing
street
town
sometimes
whether
already
table
allow
stay
strong
life
free
though
lose
subject
arm
light
hard
draw
ever
hundred
market
love
music
whose
until
difficult
anything
third
person
easy
own
reason
letter
add
son
mean
stop
several
worker
short
drive
window
language
such
report
understand
wall
service
remember
computer
suggest
wear
picture
carry
seem
buy
enough
hospital
maybe
group
spend
Mr
send
doctor
eat
usually
bed
nature
ten
part
hair
tree
ago
thousand
price
case
system
close
once
season
seven
state
eight
across
decide
wrong
against
company
mind
fine
receive
grow
animal
red
develop
U-turn
floor
brother
baby
near
return
listen
teach
sell
agree
summer
everything
star
hope
area
daughter
patient
include
cut
someone
describe
happy
special
cup
point
dog
station
answer
law
evening
wife
explain
large
almost
above
lead
break
half
issue
nice
land
date
true
glass
outside
box
science
yeah
sea
provide
leg
garden
result
sport
phone
interest
policy
hot
yesterday
television
community
visit
director
oh
race
left
office
better
colour
program
dark
member
end
war
public
side
business
nine
national
cold
sister
pull
effort
shop
rule
green
effect
laugh
increase
please
fish
quite
blue
choose
village
certainly
possible
test
card
me
April
along
heavy
smile
space
June
soon
consider
chair
power
south
thank
form
couple
similar
set
common
research
news
reduce
everyone
away
catch
ball
stage
horse
social
education
shall
fly
sorry
process
future
within
mouth
sun
court
foreign
plant
anyone
film
share
technology
course
beautiful
finger
fire
river
kitchen
page
bird
police
energy
rest
therefore
line
forest
inside
twenty
hit
fail
enter
wind
writer
front
local
political
society
bag
level
afternoon
size
west
husband
spring
major
key
position
success
experience
lot
plan
discuss
tomorrow
July
farm
arrive
recently
east
cost
driver
throw
continue
sing
dinner
environment
culture
serious
drink
wish
boat
collect
winter
character
goal
available
drop
push
wonder
sleep
ship
industry
whole
around
development
himself
field
bear
perhaps
mountain
achieve
October
scientist
American
train
forget
able
offer
appear
warm
September
authority
among
hotel
clothes
flower
general
sky
century
January
past
coffee
Sunday
London
order
finish
support
machine
fast
product
restaurant
relationship
expect
bus
modern
hill
cry
health
library
quiet
real
museum
egg
bank
farmer
probably
moment
ear
sure
involve
evidence
rate
tax
fall
football
afraid
introduce
force
protect
popular
age
cause
actually
November
December
plate
require
plane
improve
especially
ride
rain
message
control
remain
dad
create
neck
jump
dress
view
bridge
data
meal
March
author
count
tea
customer
lunch
produce
weight
north
lesson
weather
dry
college
section
ice
encourage
tall
shoe
Saturday
clean
Chinese
particularly
thin
build
sense
them
reach
action
bottle
death
notice
meeting
stone
February
themselves
pain
thirty
empty
president
die
figure
title
economic
decision
slow
value
accept
bedroom
knee
park
source
fruit
opportunity
cat
trade
song
partner
opinion
unless
desk
nurse
rather
matter
travel
deal
fifty
term
newspaper
paint
corner
period
quality
beside
training
tooth
instead
nose
security
else
cook
type
building
safe
busy
role
pass
centre
shout
interview
population
funny
international
manager
care
human
clear
itself
raise
lake
activity
angry
brown
cool
video
yellow
voice
performance
range
pilot
surprised
sweet
simple
band
occur
magazine
island
factor
worry
milk
dream
apply
wake
mirror
either
dance
wash
event
risk
review
at first
first name
red light
black and white
body language
head teacher
hot dog
fast food
soft drink
primary school
computer game
living room
next door
phone call
film star
fresh air
next to
bus stop
police station
take place
car park
post office
ball game
be going to
sit down
stand up
look at
look for
look after
have to
take care
get on
get off
used to
old man
all right
go wrong
high school
each other
no one
thank you
because of
of course
as soon as
as well
serve
condition
distance
grass
establish
certain
nearly
earth
church
contain
meat
practice
trip
argue
am
economy
programme
structure
former
benefit
account
record
difference
department
classroom
likely
shirt
T-shirt
Britain
necessary
theory
kill
tired
project
kick
fair
method
base
situation
detail
round
region
model
hat
cloud
treatment
wood
leader
fat
upon
analysis
nobody
photo
tradition
chapter
knowledge
prove
identify
university
lift
twelve
chicken
join
forward
exercise
concern
cover
fun
degree
resource
snow
campaign
coat
breakfast
heart
pupil
cross
bread
guess
bowl
glad
act
indicate
danger
compare
fund
forty
soft
sad
boot
ice cream
material
skill
accident
hello
fifteen
Friday
screen
simply
staff
personal
main
pattern
England
medical
exactly
prepare
jacket
promise
branch
vegetable
camera
trust
pick
site
block
somewhere
guest
knife
manage
sort
hurt
Monday
disease
attack
affect
thus
recent
cheese
repeat
single
wet
finally
lie
cake
avoid
maintain
officer
style
dangerous
player
chance
birthday
sentence
prefer
piece
invite
central
private
contract
stock
seek
relate
movement
task
mistake
management
Mrs
moon
board
particular
apple
climb
map
income
investment
straight
clock
pink
expensive
metal
attention
step
specific
gift
bathroom
potato
institution
cap
poor
cheap
warn
feature
discover
responsibility
example
military
approach
bike
reveal
instrument
represent
drug
attempt
application
announce
indeed
leaf
demand
crime
amount
choice
herself
worried
claim
strategy
rise
guide
assume
principle
ticket
network
uncle
surface
argument
nation
plastic
Wednesday
kid
current
oil
per
prevent
thick
financial
image
series
natural
despite
cousin
election
operation
loss
peace
client
employee
dirty
previous
toy
waste
healthy
chocolate
replace
attitude
pressure
top
standard
perform
myself
imagine
ancient
juice
shelf
swim
unit
access
list
firm
sound
table tennis
budget
winner
quickly
clearly
decade
various
function
root
present
careful
novel
minister
note
succeed
individual
wide
exhibition
design
cow
impact
actor
aspect
candidate
response
medicine
sixty
species
sugar
production
mouse
beach
whatever
eventually
respond
property
flat
procedure
secretary
enjoy
significant
complain
growth
mix
ensure
eleven
positive
survey
fill
club
obtain
fight
Europe
charge
save
concept
singer
independent
attend
official
except
towards
dead
Thursday
salt
cut up
pocket money
space station
by accident
take notice of
grow up
some day
one another
rather than
in common
common sense
instead of
journey
organization
committee
appropriate
focus
European
anywhere
determine
competition
knock
UK
council
pig
agreement
tomato
statement
purpose
completely
sharp
aunt
diet
legal
generation
pen
grandmother
status
blood
iron
target
cell
brush
Tuesday
final
professor
credit
beyond
responsible
autumn
pour
rice
sheep
sign
context
pound
depend
proposal
document
agency
influence
extend
challenge
duty
hungry
consumer
profit
ready
policeman
ability
shower
judge
article
powerful
pet
hero
dining room
remove
storm
miss
slightly
lay
weekend
grandfather
capital
union
orange
battle
career
lawyer
conflict
whom
celebrate
circumstance
insurance
square
planet
seed
emerge
everywhere
valley
exchange
relation
salad
associate
sandwich
David
seat
suddenly
skirt
observe
soup
duck
onion
scene
prison
lamp
treat
software
rabbit
freedom
settle
conversation
vehicle
measure
dish
physical
refer
throughout
direction
otherwise
soldier
check
yourself
extent
expression
conference
nor
total
primary
sample
crisis
poem
survive
memory
ignore
mention
relative
guy
glove
administration
excited
tend
toilet
quietly
potential
reflect
ocean
exist
discussion
artist
suffer
basis
eighty
lemon
absolutely
lion
shoot
deliver
ill
eighteen
publish
adopt
hang
tourist
musical instrument
rock
traditional
nineteen
promote
progress
insist
balance
demonstrate
beef
clever
flight
executive
reference
score
contribute
handle
sixteen
admit
hardly
obvious
mum
environmental
truth
item
China
consequence
bar
universe
trouble
normal
radio
fourteen
friendly
luck
creative
colleague
deep
phone number
a number of
one by one
one day
two or three
half past eight
wait a second
the third time
twenty-one
colour the picture
turn red
blue sky
the Yellow River
green tea
green light
black tea
brown bear
brown sugar
dark blue
after dark
family name
family tree
big brother
little brother
big sister
little sister
a baby girl
an only child
full name
shake your head
long hair
cut your hair
face to face
arm in arm
hand in hand
put up your hand
table leg
on foot
wild animal
farm animal
walk the dog
fish tank
ride a horse
fresh fruit
healthy food
a hot drink
a glass of water
a glass of milk
a cup of tea
black coffee
ice water
a cup of coffee
the World Cup
a bottle of water
have lunch
lunch break
have dinner
eat out
eat up
a good cook
a plate of fruit
go to school
after school
have a class
after class
library card
music lesson
learn from
ask a question
answer a question
have no idea
good idea
read a book
picture book
a piece of paper
write a letter
capital letter
Chinese New Year
Chinese food
science lesson
art room
listen to music
history book
foreign language
computer room
wash clothes
change clothes
dress up
go home
at home
live in
open the door
shop window
the Great Wall
go to bed
make the bed
set the table
draw a picture
take a picture
lunch box
watch television
answer the phone
the key to the door
nature park
in the sun
in the sky
by air
Christmas tree
West Lake
climb a mountain
up the hill
by the sea
all over the world
travel around the world
weather report
catch a cold
have a cold
warm up
cool down
heavy rain
in the rain
a strong wind
summer holiday
winter holiday
in January
May Day
Sunday morning
the day after tomorrow
the day before yesterday
good morning
in the morning
good afternoon
in the afternoon
good evening
good night
at night
on time
have a good time
wait a minute
half an hour
every day
all day
next week
last week
last month
this year
New Year
right now
from now on
early in the morning
be late for school
next year
last night
at last
by car
by bus
school bus
by train
train station
by plane
paper plane
by ship
by boat
cross the road
in the street
in the country
in the city
on the farm
go to the park
go to hospital
Chinese restaurant
science museum
good job
find a job
go to work
hard work
at work
see a doctor
factory worker
football team
play ball
play football
football match
run away
long jump
high jump
run a race
win a game
sing a song
paint a picture
write down
write to
tell a story
play with
watch TV
watch out
wake up
wash your face
go to sleep
go on
come in
come from
come back
take a walk
drive a car
nice to meet you
visit a museum
wait for
stay at home
stay up late
open the window
close friend
close to
look like
see you
hear from
hear about
speak to
talk to
talk about
ask for
the right answer
call back
shout at
TV show
show around
do some reading
have a look
take off
give back
give up
put on
put away
get up
find out
want to do
need to do
would like
like this
with love
help with
help yourself
move to
feel well
feel like
Happy New Year
a fine day
say sorry
be angry with
be afraid of
be surprised at
smile at
laugh at
young people
short hair
how long
long ago
how old
a kind of
keep quiet
be good at
be good for
be bad for
be bad at
run fast
slow down
heavy traffic
light blue
turn on the light
be full of
an empty box
clean the room
clean up
take it easy
a difficult question
work hard
turn right
a low price
low voice
be busy with
a busy street
free time
for free
on Sunday
turn on
under the tree
behind the house
beside the river
near here
turn left
on the left
in front of
front door
go inside
go outside
come here
over there
up and down
at the back of
go out
out of
look out
turn off
what about
what time
where to
why not
how many
how much
which one
this morning
after that
me too
let us
not at all
the other day
yes or no
no problem
I
a
a lot of
once a week
an hour
the same
and so on
you and me
one or two
so many
I think so
far from
give it to me
turn into
for example
for a week
how about
think about
one of
by the way
as tall as
be careful
be from
not yet
could you please
may I come in
must not
will you please
would like to
should not
how often
never mind
again and again
very much
very well
too much
just then
since then
get together
together with
file
pollution
successful
ninety
keep off the grass
shake
realise
category
cash
conduct
citizen
element
jeans
generally
professional
original
basic
domestic
trial
complex
confirm
fear
impossible
dancer
edge
destroy
spread
swimming pool
dust
TV
enable
stomach
express
taxi
tiny
commitment
majority
version
congress
strange
be tired of
link
collection
honest
victory
content
neighbour
snake
essential
doubt
store
immediately
sun hat
sweep
seventy
deer
billion
huge
combine
custom
respect
sir
take a photo
organisation
press
shoulder
recognise
Soviet
effective
federal
variety
media
obviously
anyway
separate
marriage
refuse
thirteen
lady
Scotland
elephant
owner
border
have fun
for fun
confident
concert
belong
object
chairman
ski
white snow
heavy snow
coach
route
county
mile
traffic
extremely
familiar
supermarket
option
leadership
adult
expert
internal
put on your coat
have breakfast
desert
complete
debt
a piece of bread
easily
civil
chef
launch
politics
loan
examine
confidence
possibility
speech
gas
agent
glad to meet you
everybody
search
pencil
beat
sale
prize
army
tonight
advantage
bee
technique
commercial
operate
whale
a sad story
king
define
religious
permission
geography
difficulty
affair
none
text
solution
purple
say hello to
communication
declare
directly
butter
bread and butter
debate
go fishing
senior
zero
born
capacity
wolf
fork
skin
Friday afternoon
facility
safety
worth
somebody
rich
trousers
vote
aware
identity
literature
reality
middle
Dr
reform
device
stare
sock
lack
district
borrow
scale
democratic
stuff
cultural
France
association
release
conclude
theme
God
stranger
academic
willing
gain
prime
reply
satellite
leather
spirit
component
Christmas
intend
practical
on Monday
from Monday to Friday
fit
fisherman
festival
yard
direct
pretty
onto
acquire
generate
alone
say cheese
translate
gun
nuclear
arrange
ruler
highly
fee
palace
weapon
track
negative
initial
threat
enemy
reader
victim
considerable
revenue
user
finding
a piece of cake
make a cake
divide
recipe
explore
hall
guitar
reject
strike
employer
pleasure
assess
seventeen
goat
notebook
friendship
investigate
equipment
birthday cake
birthday card
happy birthday
birthday party
fresh
slowly
fiction
science fiction
award
quarter
shape
strength
sofa
asset
monkey
presence
ordinary
ahead
Paul
participant
concentrate
hot pot
lend
afford
objective
failure
address
supply
audience
okay
factory
modest
advice
definition
perspective
touch
consist
protection
gold
George
estimate
experiment
hole
importance
cotton
discipline
trend
full moon
marry
entire
adventure
damage
butterfly
expand
connect
movie
investigation
below
division
industrial
steal
annual
banana
spoon
soil
fully
extra
struggle
pepper
outcome
bored
light pink
rare
gate
minority
escape
path
nevertheless
appreciate
delicious
cinema
intelligence
sweet potato
sunny
acknowledge
uniform
meanwhile
relevant
heat
August
de
male
curriculum
Germany
additional
pursue
speed
incident
carrot
impose
musician
battery
violence
sweep the floor
comment
appeal
regular
apparently
by bike
ride a bike
strict
float
emergency
tiger
scheme
unique
initiative
dictionary
deny
contact
approve
stress
belief
alternative
welfare
reaction
priority
sector
aid
blame
pair
studio
basketball
injure
transfer
predict
relatively
toward
suppose
critical
piano
defend
comfortable
terrible
greet
opera
opera house
mainly
recall
German
besides
chief
mess
feed
holiday
be worried about
quick
hide
stick
topic
proportion
go shopping
intention
insect
southern
recover
fox
wine
America
active
justice
shift
substantial
background
post
James
homework
illustrate
frog
passage
shot
assessment
threaten
limit
implication
folk
commit
grape
brain
pizza
perfect
oven
brief
account for
credit card
exchange rate
in order to
traffic light
look forward to
deal with
community centre
off duty
in public
consumer goods
income tax
theme park
spread out
heart attack
consist of
in detail
in general
prospect
regard
meaning
contemporary
generous
emphasis
troop
invent
goods
average
silk
shorts
spider
temple
signal
bright
useful
cancer
sweater
Richard
disagree
goodbye
expense
participate
landscape
requirement
solve
whereas
passenger
York
construction
opposition
provision
English
broad
pop music
dirty clothes
regional
toy car
toy bear
o'clock
cleaner
gap
hot chocolate
enormous
injury
comparison
tour
goose
attach
marketing
youth
mark
sight
spot
twice
ant
biscuit
payment
carefully
contribution
means
conclusion
commission
assistance
crowd
decline
guilty
apple juice
fruit juice
dolphin
supposed
murder
engine
variable
learn to swim
Ireland
match
capable
famous
length
female
tough
ring
play table tennis
wild
severe
airport
tune
abandon
Michael
Spring Festival
coast
wave
propose
largely
fold
possibly
session
arrest
tool
northern
package
earn
independence
copy
discount
peach
existing
imply
candy
lip
due
visitor
fan
Wales
increasingly
league
faith
master
appointment
currently
apartment
estate
fundamental
roll
tape
spell
vision
playground
regulation
bottom
flood
computer mouse
moreover
employment
crucial
connection
birth
photograph
eastern
witness
layer
rescue
gather
sufficient
zoo
permanent
lovely
Charles
republican
employ
appearance
code
involvement
fourth
actual
silent
aim
oppose
location
nod
mechanism
attractive
hobby
occasion
democrat
camp
cherry
telephone
preserve
remind
manner
tip
historical
surgery
instruction
burn
honey
revolution
sheet
pop singer
scarf
religion
relief
daily
speaker
desire
African
merely
expose
habit
boss
anybody
entirely
educational
welcome
hell
hire
contrast
unemployment
interaction
be patient with
be careful with
be serious about
best friend
work with a partner
guest room
be my guest
husband and wife
a couple of
a married couple
trust in
in person
stay healthy
take medicine
Chinese medicine
in pain
have a rest
the rest of
do exercise
lose weight
put on weight
get hurt
share with
a fair game
book fair
mix up
add to
cut down
a little salt
buy something for someone
sell out
sell well
at a low price
a cheap ticket
too expensive
pay for
pay attention to
make money
a regular customer
the same size as
spend money on
travel by train
go on a trip
school trip
train ticket
ticket office
a map of the world
stay at a hotel
on the beach
tour guide
on camera
a foreign country
go straight on
around the corner
in the corner of
a block of ice
in the north of
in the south of
the Far East
in the east of
in the west of
in the distance
keep your distance
far away
so far
across from
get along with
come along
go through
protect the environment
plastic bag
a waste of time
protect from
save energy
full of energy
reduce waste
reduce by half
science and technology
modern technology
screen time
take a message
text message
video game
video call
have a gift for
have a party
by tradition
Chinese culture
a piece of news
watch the news
in the newspaper
fashion magazine
TV program
computer program
a job interview
school report
film director
main character
see a film
a piece of information
a famous author
the first chapter
the title of the book
turn the page
home page
describe as
rock band
folk song
on stage
at this stage
art exhibition
on earth
by land
land on
on fire
catch fire
make a fire
car accident
in danger
out of danger
safe and sound
stay safe
warn of
allow someone to do
take a break
put up a notice
book review
make a mistake
by mistake
improve on
make a sentence
take a test
a dream come true
dream of
score a goal
reach a goal
succeed in
be a great success
fail to do
try on
have a try
make an effort
achieve a goal
encourage someone to do
lose a game
lose heart
think of
believe in
believe it or not
agree with
agree to do
prefer A to B
discuss with
the reason for
for this reason
in my opinion
in fact
certainly not
come true
a true friend
keep the change
become interested in
increase by
increase to
happen to do
happen to
in the past
half past six
in the future
modern life
a great many
quite a few
little by little
some of
any time
not any more
old enough
enough money
cut in half
both of
each of us
one after another
the same as
at the same time
be different from
get better
more than
more and more
once more
most of
at most
less than
be similar to
a special day
be popular with
a popular song
play an important part in
begin with
to begin with
stop to do
at the start of
start the car
keep in touch
bring back
bring up
carry on
carry out
send for
receive a gift
return to
in return
arrive at
arrive in
leave for
ask for leave
enter a competition
climb up
throw away
catch up with
catch the bus
pull down
pull out
drop out of school
a drop of water
hold on
hold a meeting
take the lift
give someone a lift
a big hit
get to know
as we all know
remember to do
forget to do
guess what
have a guess
decide to do
decide on
hope to do
give up hope
make a wish
no wonder
worry about
keep in mind
choose to do
choose from
tell a lie
tell the difference
explain to
repeat after me
keep a promise
break a promise
thank you for
thanks to
invite someone to do
introduce to
complain about
complain to
a stone bridge
all year round
a round table
take root
on the island
before long
after all
during the day
not until
for a while
after a while
ever since
just now
just a minute
for ever
than ever before
a moment ago
see you soon
stand still
once upon a time
at once
as if
what if
however hard
even though
whether or not
except for
without help
someone else
anyone else
everyone else
nobody else
something to eat
something new
anything else
anything but
nothing but
have nothing to do with
somewhere else
have a good journey
Journey to the West
mental
scientific
arrangement
resident
vital
blow
symptom
corporation
row
PM
anywhere else
volume
sequence
moral
compete
creature
knock at the door
knock over
wonderful
champion
withdraw
disappear
external
pool
temperature
occupy
go running
grant
solve a problem
recommend
strawberry
at nine sharp
competitive
global
uncle and aunt
retire
go on a diet
a healthy diet
arise
editor
pen friend
ought
justify
climate
iron a shirt
decorate
organise
drum
Conservative
legislation
brush your hair
shut
attract
circle
proceed
significance
urban
excuse me
alarm clock
approval
States
joke
cope
improvement
boundary
bone
select
Russian
monitor
eliminate
plus
married
hate
gallery
conventional
exam
engage
interpret
dozen
equal
pour into
correct
researcher
lean
a bowl of rice
a bag of rice
schedule
play the piano
mission
opponent
deserve
technical
breath
dismiss
transform
guard
phenomenon
pocket
numerous
punish
representative
consistent
sensitive
surprise
limited
royal
frequently
perceive
brave
mostly
possess
take a shower
drama
democracy
panel
suit
proper
alter
excellent
silence
fuel
pet shop
pet dog
a national hero
overall
a heavy storm
rural
poverty
fairly
enhance
partnership
explanation
Robert
totally
critic
neither
medium
nervous
nervous system
normally
consideration
housing
OK
orange juice
seriously
advertisement
Africa
Japanese
description
corporate
combination
gravity
whisper
unable
celebrate the New Year
anxiety
agenda
sudden
framework
adjust
undertake
criterion
save the planet
fridge
surround
tie
smooth
alive
previously
depression
look everywhere
convince
dimension
crop
entry
necessarily
remarkable
existence
fruit salad
motion
negotiate
rely
selection
gender
efficient
household
charity
egg sandwich
slip
chicken soup
vegetable soup
tomato soup
a bowl of soup
chemical
formal
presentation
desk lamp
bill
exclude
terms
joint
somehow
develop a habit
salary
infection
chain
wing
criticism
assure
mhm
shadow
mobile
mobile phone
noise
a main dish
barrier
immediate
boil
volunteer
notion
a serious illness
wool
subsequent
radical
equally
online
typical
hence
upper
latter
seat belt
platform
exposure
guarantee
statistics
distribution
liberal
narrow
comprehensive
settlement
usual
apple pie
write a poem
vegetable market
flow
closely
a close relative
error
be excited about
favourite
display
ourselves
beauty
reduction
go to the toilet
tendency
Mary
tear
label
temporary
laboratory
tank
fashion
gentleman
lane
rapid
sick
vary
glue
suitable
intense
distinguish
inspire
double
fix
tone
abuse
telescope
wage
evaluate
lemon tea
draft
politician
surely
lion dance
accurate
tissue
confront
soul
characteristic
widely
fall ill
complicated
poll
mass
database
stretch
abroad
regarding
cabinet
expectation
somewhat
fever
elsewhere
beneath
shy
crew
inform
brilliant
engineer
phase
export
cabbage
scope
Edward
chest
headache
classic
vast
ultimate
setting
restrict
graduate
accuse
distribute
encounter
pear
delay
unfortunately
liability
request
transaction
clinic
emotional
significantly
currency
locate
adequate
a birthday gift
observation
reasonable
creation
height
mum and dad
essay
preference
enterprise
in China
a china cup
faculty
communicate
in the universe
consumption
headquarters
be friendly to
frame
muscle
good luck
bring good luck
Thomas
etc
portrait
recognition
creative writing
retain
rocket
grammar
governor
achievement
age group
ahead of
air base
air force
all-out
all-star
all-time
art form
at least
bad debt
balance of payment
balance of power
balance sheet
bank account
bank holiday
base rate
basis point
be sick
best man
big business
big deal
big fish
big money
birth control
birth rate
black hole
black market
blood pressure
blood test
boat people
bottom line
box office
break down
break-in
bring about
build-up
building block
building site
building society
by means of
care for
case study
cash flow
central government
centre stage
chain reaction
check-up
child benefit
city hall
civil service
civil war
clear-cut
close season
close-up
code of conduct
code of practice
coffee shop
coffee table
cold war
colour scheme
commercial bank
community service
company car
cost of living
council tax
county council
court of appeal
cover version
cover-up
cross-country
cup tie
current account
dance floor
daughter-in-law
day care
day off
day trip
day-to-day
dead end
death row
death sentence
department store
dinner party
dinner table
director general
double standard
down payment
drop-off
due to
end result
ever more
extra time
face value
fact of life
fail-safe
fall over
family doctor
family planning
fan club
far east
far off
far out
fast track
father-in-law
feature film
feel sick
financial year
fine art
first aid
first ever
first floor
first lady
first night
first person
first-class
first-rate
follow on
follow-up
food chain
foreign exchange
frame of mind
free enterprise
free will
front line
front page
full-scale
full-size
full-time
garden centre
gas station
general election
general public
general strike
give birth
go bad
go down
go up
good at
good for
ground floor
ground rule
half-time
head of state
health food
heart failure
heavy industry
heavy metal
high court
high ground
high street
high technology
high water
hit list
home office
hot spot
housing association
housing benefit
housing estate
housing project
human being
human nature
human race
identity card
in case
in charge of
in control
in exchange
in front
in memory of
in the end
income support
industrial action
industrial estate
information technology
involved in
know-how
large-scale
late-night
law and order
leading article
leave out
left-hand
legal aid
life insurance
life sentence
line-up
lip service
little finger
living standard
local authority
local time
long-distance
long-range
love affair
love life
love story
machine gun
machine tool
main road
make sure
market research
market share
mass media
meeting place
middle age
middle class
military police
military service
mirror image
money market
money supply
mother-in-law
motion picture
music hall
nation state
national government
national insurance
national park
national service
natural gas
natural history
new town
new wave
news conference
number one
number plate
oil well
old age
old boy
old girl
old guard
old lady
old master
on purpose
on-screen
one-man
one-off
one-time
one-way
open letter
open market
opening night
opinion poll
ought to
out of touch
out of work
overall majority
own goal
part-time
party line
party political
party politics
pay attention
personal best
personal computer
point of view
police force
police officer
political science
poll tax
power base
power plant
power station
press conference
press officer
press release
pressure group
price war
prime minister
prime rate
prime time
private enterprise
private eye
private school
private sector
production line
public company
public opinion
public school
public sector
public service
public works
push-up
put out
quality control
question mark
real estate
real life
real world
red tape
refer to
rely on
right-hand
rock and roll
rock garden
role model
round table
round trip
royal family
rule of law
safe area
sales tax
school board
sea level
season ticket
second best
second thought
security guard
sell-out
service industry
set fire to
short story
show business
single parent
sister-in-law
slow motion
so that
so-so
social democratic
social life
social order
social science
social security
social work
social worker
son-in-law
sound system
special effect
special offer
speed limit
stand-up
standard of living
state of mind
state school
state-of-the-art
stick out
still life
stock exchange
stock market
straight away
subject matter
success story
such as
take action
take advantage of
take part
talk show
task force
tax break
tax relief
tax return
telephone number
test case
test match
test pilot
the rest
third party
time limit
time trial
title track
top-up
track record
trade union
trade-off
training camp
travel agent
trust fund
two-way
under control
unit trust
upper class
upper lip
vote of confidence
vote of no confidence
walk of life
walk-on
water supply
way of life
welfare state
well-being
wild flower
wine bar
work of art
world view
world war
world-class
absence
air pollution
water pollution
introduction
roof
rent
poetry
grade
criminal
appoint
plenty
adapt
regime
sustain
resolution
elect
massive
channel
publication
golden
golden age
grab
turtle
atmosphere
foundation
secure
time zone
zone
weak
supreme
grand
roughly
interpretation
digital
virtually
column
defeat
steady
investor
gesture
expenditure
John
mm
taste
pronounce
dominant
resign
go swimming
dust the furniture
conservation
finance
intellectual
on an empty stomach
permit
brand
awful
vocabulary
take a taxi
taxi driver
theatre
negotiation
concentration
concentration camp
producer
aircraft
advance
in advance
skate
Japan
engineering
promotion
yield
ceremony
vulnerable
to be honest
be honest with
incentive
wheel
championship
free kick
next-door neighbour
exceed
polite
beer
territory
unusual
working capital
working class
working group
working party
unlikely
judgment
native
furthermore
mine
advise
assumption
truly
apparent
secret
secret police
secret service
top secret
desperate
suggestion
grey
aside
aside from
lecture
specifically
a developing country
basically
bond
truck
aggressive
obey
guideline
Ltd
plot
golf
golf ball
golf club
golf course
carbon
bomb
suspect
mutual
reserve
manufacturer
lucky
kingdom
capture
Catholic
house arrest
constant
prominent
tension
shock
shock wave
insight
quote
specialist
breast
partly
reinforce
effectively
intervention
genuine
accompany
complaint
agriculture
hard core
innocent
empire
invest
venture
venture capital
percentage
Irish
bother
political prisoner
prisoner
prisoner of war
host
strongly
impression
deputy
earthquake
examination
index
share index
treaty
properly
seize
undergo
highlight
bind
remaining
make fun of
dominate
reporter
wander
be confident about
go to a concert
cast
cast iron
voter
sauce
saving
perception
virus
dramatic
apart
apart from
drawing board
drawing room
Paris
plain
embrace
bed and breakfast
convention
in the desert
rarely
robot
personality
origin
scissors
purchase
solid
detailed
resolve
controversy
enthusiasm
cycle
life cycle
exception
implement
steel
gene
Edinburgh
anxious
inner
inner circle
inner city
deeply
self
self-control
self-help
self-interest
self-respect
self-sufficient
ultimately
inevitable
rush
rush hour
tragedy
perfectly
rapidly
emission
parking
parking lot
minor
pencil case
win a prize
first prize
supporter
curious
push the button
grand jury
jury
cigarette
evident
as busy as a bee
switch
heavily
blue whale
grain
construct
ask for permission
cream
double cream
ice-cream
proud
urge
get lost
parliament
tower
tower block
myth
resistance
command
definitely
athlete
via
variation
Inc
shareholder
acid
acid rain
chip
precise
lock
grateful
emotion
wedding
controversial
overlook
below zero
knife and fork
preparation
subway
admire
passport
illness
tackle
cattle
respondent
a pair of trousers
philosophy
glance
competitor
representation
utility
wound
elderly
assist
bend
print
small print
menu
devote
phrase
accommodation
reputation
ideal
drag
windy
hypothesis
visual
unlike
borrow from
senate
reverse
sand
incorporate
mood
distinction
Spanish
discovery
membership
peak
talent
import
journalist
silver
occasionally
deposit
odd
chase
essentially
apologize
derive
rhythm
spending money
establishment
departure
main stream
stream
breathe
tenant
recovery
depth
protein
substance
kiss
prayer
thereby
heritage
discrimination
hey
supplier
transport
repair
tale
dispute
weather satellite
ethnic
presidential
reliable
captain
integrate
restore
square metre
pension
innovation
similarly
reception
the Spring Festival
music festival
cough
recruit
originally
primarily
harm
stir
opposite
opposite number
disaster
translate into
pack
fairy tale
Darlington
advertising
diversity
ill health
suspend
pure
cite
childhood
the Palace Museum
the Summer Palace
string
persuade
Italian
priest
musical
alcohol
addition
in addition
valuable
naturally
spokesman
Tom
modify
assignment
mixture
Liverpool
coal
coal mine
slide
a recipe for
anger
port
scream
play the guitar
unknown
Jesus
wealth
fault
washing machine
motivation
Jew
corn
retirement
motor
whenever
Jewish
false
false start
resist
electronic
certificate
essence
throat
fifth
republic
rude
violent
buyer
cable
armed
swing
delivery
laundry
recommendation
gently
pose
interval
identical
retail
dragon boat
dragon dance
death penalty
penalty
penalty area
Monkey King
outline
wooden
symbol
Martin
reservation
immigrant
mode
personnel
exclusive
extensive
initially
pot
dinosaur
lend to
lend a hand
physics
mail
mail order
pace
era
electricity
precisely
analyst
routine
coverage
upset
sculpture
formation
output
defendant
Corp
barely
be modest about
hesitate
segment
regularly
dealer
net
safety net
protest
assembly
assembly line
consensus
smell
chamber
bury
coin
visible
rough
extreme
blanket
profession
subtle
cucumber
multiple
holy
load
rainy
solar
sum
illegal
evaluation
lazy
transition
expansion
sudden death
participation
Alan
consultant
consequently
badly
badly off
cotton clothes
flexible
USA
furniture
inflation
observer
shortly
convert
parking space
withdrawal
exploit
wire
wrap
obligation
install
rank
rank and file
an adventure story
summary
Italy
constitute
mystery
constantly
cheek
comedy
disappointed
calculate
satisfied
rail
album
diverse
smoke
darkness
electric
legend
overcome
mad
slight
publicity
awareness
psychological
green pepper
salt and pepper
be bored with
reluctant
designer
correlation
coalition
hamburger
Australia
Iraqi
surprising
yours
yours truly
AIDS
approximately
maintenance
passion
Manchester
random
manufacturing
hardware
extension
test tube
tube
delicious food
spiritual
legitimate
go to the cinema
literary
agricultural
a sunny day
pale
wildlife
recycle
school uniform
in uniform
twin
survival
artificial
artificial intelligence
typically
shell
gradually
junior
dig
detect
stupid
crazy
historian
owe
adviser
charge the battery
journal
principal
heaven
inquiry
restriction
belt
proposed
Stephen
mountain bike
prince
deficit
angle
right angle
sponsor
efficiency
be strict with
float on water
clinical
a detective novel
facilitate
emphasise
realistic
entrance
fortune
resume
loyalty
medal
gold medal
pause
DNA
trail
mere
logical
questionnaire
continent
fellow
advanced
stake
burden
submit
constitutional
paragraph
mineral
mineral water
for instance
instance
play basketball
distant
PC
dear
frequency
extraordinary
disorder
secondary
secondary school
relax
hunt
sink
pipe
Leeds
maker
habitat
bloody
ministry
credit rating
rating
arrival
IBM
internet
pray
ratio
abstract
productivity
greet with a smile
strategic
unite
gene therapy
group therapy
therapy
commander
snap
civil servant
servant
valid
integrity
refugee
exciting
make a mess
in a mess
isolate
India
satisfaction
remote
remote control
bell
split
split second
entertainment
shopping centre
shopping list
accent
ally
cloudy
desert island
high-profile
profile
lonely
dependent
personally
ad
tourist attraction
airline
violin
Christ
ceiling
briefly
reunion
smart
differ
bishop
poet
earnings
stable
absolute
thirsty
rubbish
tight
lover
do homework
register
bonus
weigh
attorney
attorney general
stimulate
mount
Jones
tail
conceive
assistant
shop assistant
react
nonetheless
praise
further education
book a flight
a direct flight
school gate
bank transfer
security check
check in
check in at a hotel
front desk
open an account
cash machine
student loan
on loan
interest rate
pay in cash
take an order
health insurance
emergency room
exchange student
in exchange for
for sale
on sale
small talk
make small talk
have a nice weekend
catch up
with pleasure
my pleasure
folk music
take an interest in
on credit
reading passage
band score
have an argument with
application form
apply for
apply to
fill in
fill in a form
settle down
settle in
fit in
fit in with
feel comfortable with
the head office
a former colleague
a sales manager
a general manager
a private secretary
a department store
attend a meeting
on file
a file name
work experience
learn from experience
apply for a position
in a difficult position
a full-time employee
step forward
in reply to
subject line
an active participant
put forward a proposal
accept a proposal
sign a contract
break a contract
a potential client
a great deal of
over budget
make an investment
foreign investment
in stock
the stock market
campaign for
meet a target
carry out a task
make progress
in progress
deliver a speech
deliver on a promise
be responsible for
take a risk
at risk
under the leadership of
a basic concept
the concept of freedom
by definition
a clear definition
from a different perspective
data analysis
in the final analysis
with reference to
a reference book
carry out a survey
a blood sample
a free sample
collect data
acquire knowledge
acquire a skill
adopt a policy
adopt a child
assess the risk
assess the damage
declare war on
nothing to declare
demonstrate how to use a machine
emerge from
enable someone to succeed
ensure safety
establish contact with
establish a rule
generate interest
identify with
identify the cause
illustrate a point
impose a tax on
insist on
investigate a crime
a product launch
maintain order
obtain information
promote a new product
have access to
gain access to
have no alternative but to
alternative energy
in every aspect
an authority on
capacity for learning
fall into a category
face a challenge
challenge someone to a race
make a commitment
a key component
be concerned about
come into conflict with
a conflict of interest
as a consequence
in the context of
in crisis
an energy crisis
in demand
meet the demand
school discipline
an academic discipline
to some extent
to a large extent
a key factor
function as
from generation to generation
an identity card
cultural identity
by implication
without incident
take the initiative
a financial institution
emotional intelligence
with the intention of
a key issue
the final outcome
foreign policy
in principle
a matter of principle
give priority to
a top priority
follow the procedure
in the process of
in proportion to
out of proportion
tax revenue
annual revenue
a source of income
social status
be appropriate for
in brief
a brief visit
a considerable number of
domestic market
domestic violence
be essential to
the initial stage
an objective test
achieve an objective
the previous day
previous to
a primary concern
be relevant to
relevant experience
a substantial amount of
major in
a major problem
the national curriculum
under stress
stress the importance of
have confidence in
in confidence
focus on
out of focus
social welfare
animal welfare
in the minority
a software engineer
a social network
a computer network
be independent of
modern society
senior citizen
freedom of speech
on duty
take responsibility for
customer service
at your service
local government
the public
break the law
by law
commit a crime
call the police
judge by
in court
a piece of evidence
in prison
go to prison
market economy
economy class
foreign trade
the film industry
make a profit
the cost of living
river bank
in debt
pay off a debt
annual income
can afford to do
do an experiment
in theory
do research on
as a result
result in
teaching method
prove to be
heart disease
medical treatment
recover from
medical care
go to university
go to college
main course
to some degree
academic year
general knowledge
in the field of
in competition with
training course
win a victory
in style
give a performance
perform a task
a mountain region
on the border
a large population
on the surface
survive on
have a conversation with
eye contact
avoid eye contact
respond to
argue with
bus route
expand the market
replace A with B
follow the trend
night shift
compare A with B
conclude with
concentrate on
no doubt
in doubt
realise a dream
have an influence on
the cause of
have an effect on
side effect
benefit from
contribute to
have an impact on
a positive attitude
a negative answer
out of the ordinary
be unique to
hardly ever
not nearly
not particularly
not exactly
would rather
attitude towards
show respect for
in this respect
accept an offer
reject a plan
in support of
approve of
be to blame
be willing to do
make an attempt to do
manage to do
struggle with
struggle for
escape from
defend against
under attack
search for
in search of
arrange to do
prepare for
make a plan
plan to do
attend school
lead to
take the lead
divide into
conduct a survey
at war
World War II
in peace
make peace with
sentence structure
consist in
fill out a form
in the form of
on the whole
as a whole
a wide range of
range from A to B
of high quality
be available to
if necessary
as soon as possible
if possible
be familiar with
be familiar to
connect to
relate to
relationship between
depend on
associate A with B
separate A from B
belong to
combine A with B
be involved in
website
universal
chess
proof
privacy
button
helpful
contemporary art
hard currency
signature
be generous to
put emphasis on
forever
obstacle
successfully
tropical
blind
alliance
storage
the Silk Road
Scottish
the Temple of Heaven
traffic signal
mortgage
Mid-Autumn Festival
mayor
endorse
profound
scholarship
demonstration
edition
limited edition
newly
qualification
disagree with
say goodbye
say goodbye to
merit
at the expense of
confuse
inspector
historic
pride
nearby
landlord
persist
participate in
recording
as far as I am concerned
workshop
scholar
orientation
joy
chart
tongue
recession
keep a diary
campus
behaviour
acceptable
Spain
Andrew
blood vessel
vessel
imagination
bench
Brian
qualify
destination
English name
study English
in English
speak English
pop
pole position
chemistry
Jan
six o'clock
twelve o'clock
seven o'clock
at eight o'clock
bridge the gap
a generation gap
comfort
province
inherit
canvas
suicide
strengthen
reflection
read aloud
satisfy
publisher
the finance department
loose
loose end
pill
raw
destruction
in comparison with
make a comparison
pitch
pretend
admission
turnover
luggage
Latin
possession
attach importance to
the marketing department
a marketing strategy
amazing
constitution
litter
firmly
sake
wipe
Yorkshire
quantity
fabric
distinct
operating
operating system
assault
fulfil
disability
strip
merger
urgent
abortion
with the assistance of
financial assistance
audit
flag
Steve
UN
craft
on the decline
be guilty of
feel guilty about
resort
administrative
forth
widespread
measurement
pregnant
occupation
an independent variable
variable weather
snowy
trace
be capable of
operator
tour operator
literally
curve
greatly
funeral
formula
towel
reveal a secret
gay
bookshop
brand name
brand-new
conviction
impressive
composition
rid
maximum
remark
Asian
limitation
accordingly
bet
fence
tennis
motivate
diminish
severe weather
airport bus
Jim
out of tune
abandon a plan
explicit
metre
printer
gear
Russia
potentially
on the coast
psychology
economics
missile
seminar
fold up
bean
trigger
accessible
kite
clothing
classical
under arrest
infant
indication
BBC
crown
parish
confusion
absorb
culture shock
behave
lease
gain independence
curtain
ambitious
evolution
at a discount
mad cow disease
crash
prescription
nowhere
continuing
soap
soap opera
shrug
chore
dilemma
Glasgow
biological
railway
feedback
make an appointment
mutual fund
ban
isolated
nerve
a fundamental change
Israeli
gang
fate
rub
sophisticated
tunnel
portion
teenager
brick
license
input
asleep
fall asleep
tap
bible
summit
gentle
capital punishment
punishment
van
endure
equality
mill
peer
play a crucial role in
be crucial to
fig
disk
dull
discourse
delighted
architecture
correspondent
a witness to
delegate
accountant
reward
shade
come to the rescue
ownership
hip
bid
be sufficient for
sufficient evidence
tournament
giant
consciousness
a permanent resident
killer
implementation
episode
fancy
involvement in
tremendous
pile
lobby
ancestor
evolve
keep silent
thief
architect
premise
flesh
horror
dirty trick
hat trick
trick
manipulate
respectively
altogether
equation
commodity
margin
profit margin
squeeze
corridor
Philip
minimum
metaphor
intervene
freeze
stamp
counter
cherry tree
interface
acquisition
anticipate
stability
preserve food
compensation
loud
bath
Wilson
explosion
collapse
suite
leave a tip
blackboard
surprisingly
virtue
heart surgery
ingredient
acceptance
wise
garage
ease
weakness
entitle
prompt
awkward
replacement
lifetime
the Industrial Revolution
lead singer
flee
ancient China
continuous
a ten percent discount
allocate
strain
red scarf
guidance
tidy
optimistic
patch
module
fade
assign
celebration
conscious
self-conscious
expose the truth
lab
fry
get into the habit of
break a bad habit
excitement
boss people around
consult
spin
frequent
announcement
hire a car
for hire
dialogue
carpet
circuit
flame
the unemployment rate
social interaction
weekly
occasional
recipient
racial
criticize
play a vital role
fixed
castle
theoretical
sigh
infrastructure
practise
provided
mature
heating
central heating
bite
ambulance
in sequence
compete with
deadline
black pepper
red pepper
collective
world champion
unity
withdraw money
withdraw from
fare
tolerate
for external use only
external pressure
amendment
Margaret
organ
prejudice
an ice cream cone
compose
advocate
an ideal candidate
cottage
sixth
sixth form
genetic
genetic engineering
organic
identification
voluntary
strawberry jam
embarrassed
elaborate
residential
a competitive price
a competitive edge
adjustment
noodle
retire from
pan
slope
burst
pillow
determination
self-determination
companion
swear
transmit
dare
slave
romantic
Th
prosecution
fantasy
heel
presumably
assert
warehouse
administrator
specify
gaze
outstanding
pleasant
attribute
notable
wound up
experimental
climate change
privilege
consume
exact
deck
emperor
dollar
decorate with
bare
virtual
virtual reality
age of consent
consent
comprise
super
compensate
detective
afterwards
painful
rope
proceed with
proceed to the next step
a pension fund
hurry
of great significance
palm
logic
fighting
bitter
excuse
defense
self-defense
crack
alarm
neglect
automatically
educate
uncertainty
pit
outgoing
Taylor
everyday
enforcement
tell a joke
cope with
biology
structural
rat
naked
silly
predator
continued
monitor progress
a computer monitor
beneficial
commonly
eliminate the possibility of
ideology
transformation
plaintiff
stroke
invasion
terror
clarify
art gallery
shine
prey
go skiing
conventional medicine
civilization
an advertising campaign
laughter
take an exam
pass an exam
fail an exam
physically
interpret a dream
interpret for a visitor
govern
integration
capability
terminal
on schedule
ahead of schedule
prohibit
Elizabeth
merchant
merchant bank
politically
practitioner
thesis
a smiling face
steam
shore
readily
deserve to win
deserve attention
outer
outer space
dose
fossil fuel
inspection
Cambridge
clerk
divorce
format
moonlight
toss
interior
interior design
alongside
empirical
elite
dismiss an idea
transform into
interrupt
highway
institutional
a social phenomenon
a natural phenomenon
ghost
too numerous to mention
punish someone for
Belfast
receipt
anniversary
particle
clue
expertise
contradiction
swallow
Luke
prevail
be consistent with
AI
scandal
be sensitive to
resemble
mango
inherent
cloth
chat
render
shelter
stadium
cure
founder
founder member
disabled
as brave as a lion
attraction
subsequently
holder
hers
hunger
labour
labour force
labour market
possess the ability to
sail
determined
wherever
painter
aircraft carrier
carrier
communist
Adam
TV drama
horizon
trap
sharply
countryside
bunch
cease
bargain
superior
lightly
crayon
rigid
sin
peasant
contest
clause
unexpected
Canadian
viewer
echo
receiver
initiate
Sarah
electrical
jet
suspicion
courage
judicial
fighter
freedom fighter
pond
domain
dining
dining table
persistent
allegation
polar bear
motive
grave
eliminate poverty
live in poverty
enhance the quality of
forgive
beg
explode
crystal
crystal clear
in partnership with
generate electricity
vacation
investigator
needle
Rome
effectiveness
compound
embassy
volleyball
wheat
photographer
be nervous about
lung
inevitably
leap
wealthy
regardless
mate
running mate
boom
await
accumulate
softly
harvest
basket
impress
cancel
a rough estimate
grip
gas mask
mask
terrorist
put up an advertisement
substitute
publicly
complexity
physician
Birmingham
activist
tactic
in a whisper
midnight
blade
norm
undermine
anxiety about
Thatcher
on the agenda
set the agenda
nail
wisdom
colony
economist
all of a sudden
accommodate
revolutionary
within the framework of
a legal framework
adjust to
drift
enforce
undertake to finish on time
undertake research
pregnancy
mud
concrete
diary
frustration
Islamic
a smooth flight
considerably
tent
install software
a sharp pencil
traditionally
suffer from depression
exhibit
convince someone of
a new dimension
supervise
sue
jail
monthly
furious
be remarkable for
hi
tobacco
negotiate with
automatic
death squad
squad
deliberately
helicopter
an efficient way
energy-efficient
raise money for charity
invitation
Dutch
equity
bullet
fraud
accomplish
institute
carbon dioxide
rebel
chemical reaction
developer
ha
spring onion
angel
mechanical
Washington
give a presentation
attain
nineteenth
regulate
dynasty
grin
pay the bill
tide
kit
sympathy
exclude the possibility
equivalent
porcelain
gloucester
an annual salary
an ear infection
immigration
handful
intensity
rival
assure someone of
plead
necessity
legislative
condemn
shooting
Olympic
renew
differently
textbook
quit
reasonably
a mobile library
analyse
toe
cautious
intelligent
charter
upstairs
diagnosis
oral
a language barrier
surgeon
artistic
fiber
magic
lantern
miracle
coincide
volunteer to do
biography
execute
commissioner
pub
doctrine
a ball of wool
subsequent to
lawn
administer
temptation
radical reform
tribe
script
go online
online class
separation
defensive
sanction
nightmare
yell
businessman
banking
nut
ambition
harsh
hint
cooperation
Johnson
French
killing
Scott
Israel
shortage
under guarantee
guarantee success
baseball
bureau
turkey
Iraq
residence
sept
barrel
greenhouse
twist
official statistics
shame
odds
odds-on
compromise
convey
entrepreneur
presume
a comprehensive review
container
simultaneously
constraint
till
objection
guilt
fluid
lap
occurrence
indicator
pie
zebra
liberty
thoroughly
powder
psychologist
lifestyle
spectrum
statute
fly a kite
maths
assemble
cluster
characterize
flash
depict
inventory
diplomatic
eager
favourite subject
gross
fitness
informal
sheer
evil
fried chicken
fried rice
fried egg
have a tendency to worry
drain
ballet
monster
a temporary solution
radiation
language laboratory
portfolio
underlying
envelope
panda
bus lane
rapid development
decent
oxygen
decrease
delicate
paper cutting
the art of paper cutting
girlfriend
timing
socialist
be suitable for
peaceful
dramatically
intense pressure
intense competition
prior
doorway
distinguish between right and wrong
mild
undergraduate
taxpayer
slice
limb
look through a telescope
evaluate the effect of
rational
monetary
silver medal
timber
postman
a rough draft
draft a contract
elbow
conversion
mixed up
ferry
Christianity
collector
ugly
jean
expected
accurate information
to be accurate
hopefully
ashamed
colonial
vendor
chronic
split the bill
ridiculous
confront a problem
drinking water
Patrick
stimulus
a complicated situation
fool
Joseph
beam
cop
search a database
astronaut
headline
go abroad
study abroad
log
Asia
overseas
cave
keen
keen on
Moscow
boost
sole
pump
Ruth
calculation
moderate
missing
statistical
traffic jam
splendid
have a fever
disturb
ward
horn
incredible
casual
Palestinian
humorous
suck
disc
purely
prediction
consistently
conception
leak
engagement
dump
poster
speculate
on a tight budget
steep
scared
functional
sword
vivid
equip
elegant
subjective
export goods to Africa
Chinese cabbage
horrible
illustration
beyond the scope of
scope for improvement
uncertain
Canada
fleet
mortality
inequality
have a headache
faint
a classic example
cabin
entity
endless
rider
chaos
veteran
kangaroo
spectacular
completion
mathematics
the ultimate goal
graduate from
repeatedly
cliff
Arthur
dirt
scenario
well known
well-known
balcony
a chance encounter
counterpart
ritual
transmission
without delay
happiness
officially
umbrella
starting point
mentally
medieval
food processor
processor
word processor
waiter
scatter
stem
confine
handsome
attachment
foreign currency
adequate for
adequate sleep
best seller
seller
adoption
associated with
distinctive
attendance
flexibility
youngster
exploration
Bristol
removal
contractor
cos
glory
amongst
actress
filter
molecule
write an essay
have a preference for
in preference to
sacred
isolation
melt
desperately
bulk
percent
faculty member
aisle
communicate with
imperial
required
classmate
energy consumption
correctly
pursuit
survivor
alleged
fragment
descend
launch a rocket
wrist
technological
slam
diamond
consultation
comply
strictly
a pattern of behaviour
devise
nest
canal
about to
above all
abuse of authority
abuse of power
academic degree
academic discipline
academic freedom
academic program
academic title
academic world
accept an order
access method
accident at sea
account book
account name
account number
across the board
act as
act for
act of god
act on
act up
action figure
action movie
action plan
active area
active duty
actual value
add in
add on
add up
additional article
additional budget
address book
adult male
adult tooth
african development bank
after tax
against the wind
age limit
agree on
agree upon
aim at
aim to
air ball
air block
air bottle
air bridge
air gun
air mass
air passage
air plant
air pocket
air show
air tank
air temperature
air ticket
air traffic control
all alone
all along
all around
all at once
all day long
all in all
all night
all night long
all of
all over
all over the place
all ready
all the more
all the time
all the way
all the year round
all together
all year long
allow for
along with
alternative fuel
alternative medicine
American football
among them
amount due
amount to
ancient history
and so
and such
and then
and what not
and yet
Animal Farm
animal power
animal skin
annual budget
annual general meeting
annual interest
annual leave
annual meeting
annual rate of growth
annual report
annual ring
another day
answer back
answer sheet
any more
any old how
appear on the scene
appear to be
area code
argue over
around the world
arrange for
art editor
art object
art school
article of faith
as above
as before
as early as
as early as possible
as ever
as far as possible
as for
as good as
as long as
as many as
as much as
as much as possible
as quickly as possible
as though
as to
as usual
as well as
as yet
ask about
ask after
ask around
ask for help
ask for trouble
ask the way
associate professor
associate with
at all
at any rate
at any time
at best
at every turn
at first sight
at full speed
at hand
at large
at long last
at one go
at one time
at peace
at present
at that time
at the end of
at the moment
at the time of
at the very least
at this moment
at this point
at top speed
at will
attend class
attend court
attend to
attend upon
average income
average person
average value
avoid damage
away from
baby tooth
back cover
back door
back down
back end
back of beyond
back out
back panel
back pay
back seat
back side
back to back
back to front
back up
background count
background knowledge
background music
background process
bad breath
bad egg
bad guy
bad language
bad news
bad person
bad weather
balance arm
balance due
balance scale
ball boy
ball of fire
band together
bank card
Bank of England
bank run
bank statement
reserved
base camp
base hit
base line
base number
base pair
base pay
base point
base station
basic law
basic rate
battle against
battle cry
battle group
battle line
Battle of Britain
be limited to
be sure to
bear fruit
bear in mind
bear market
bear responsibility for
bear with
beat back
beat down
beat it
beat time
beat up
beauty sleep
become aware of
become due
bed sheet
before this
beside the point
Better late than never
beyond belief
beyond compare
beyond description
beyond expectation
beyond hope
beyond measure
beyond recognition
big gun
big picture
big shot
big stick
big talk
bird call
bird strike
birth mother
bit by bit
black and white picture
black bear
black box
black death
black eye
black forest
black lead
black out
Black person
Black Sea
block up
blood bank
blood cell
blood flow
blood group
blood loss
blood relation
blood sugar
blood type
blow hole
blow hot and cold
blow off
blow out
blow up
blue blood
blue shift
board game
board member
board out
boat race
body and soul
body bag
body double
body hair
body length
body of water
body part
body shop
body size
body type
body weight
bone black
bone meal
book bag
Book of Job
border district
border line
border on
border region
bottle shop
boy band
brain cell
brain damage
brain dead
brain death
brain disease
brain sugar
brain trust
brain wave
branch line
branch off
branch office
branch point
break an agreement
break away
break away from
break even
break faith
break fresh ground
break ground
break in
break into
break new ground
break off
break open
break out
break out of prison
break the ice
break through
break up
flooding
break with
breath of fresh air
bridge loan
bridge over
bright blue
bright spot
bring along
bring down
bring forward
bring in
bring into
bring into being
bring into play
bring the house down
bring to
bring to an end
bring to life
bring to mind
bring together
Brown University
build up
building complex
building under construction
burn down
bus bar
bus station
business activity
business address
business administration
business application
business card
business class
business community
business deal
business district
business executive
business line
business management
business news
business opportunity
business school
busy season
busy with
but also
but for
buy back
buy in
buy it
buy on credit
buy out
buy time
buy up
by all means
by and by
by and large
by chance
by contrast
by far
by force
by name
by nature
by no means
by surprise
by the time
by turn
by way of
cabinet minister
call at
call attention to
call for
fried
call in
call into question
call loan
call on
call out
call to account
call together
call upon
camp bed
camp david
camp out
cancer cell
capital city
capital construction
capital market
capital of France
capital of Ireland
capital of Northern Ireland
capital of South Africa
capital stock
car door
car factory
car window
card game
card reader
care about
carry along
carry everything before one
carry forward
carry the can
carry through
case history
case in point
case law
cash basis
cash flow statement
cash in hand
cash out
catch cold
catch on
catch on fire
catch sight of
category theory
cause and effect
cause damage to
cause trouble
cell culture
cell division
cell phone
cell wall
central administration
Central Africa
Central America
central bank
central committee
Central Europe
Central Exchange
central moment
central office
central point
central theme
chain link
chain store
chairman of the board
chance event
chance upon
change into
change over
change shape
change the subject
character code
character set
character size
charge forward
charge to an account
check box
check mark
check out
check through
check up
check up on
chest pain
chest voice
chief editor
chief executive
chief executive officer
chief financial officer
Chief Justice
chief of Staff
chief representative
child support
Chinese character
chinese language
Christmas card
Christmas Island
christmas time
church member
city council
city district
city state
civil administration
civil appeal
civil case
civil code
civil court
civil law
class number
class struggle
clean out
clear away
clear land
clear off
clear the way
clear up
client application
close at hand
close down
close in on
close up
club together
code name
code page
code sign
code word
coffee house
coffee machine
cold front
cold plate
cold shoulder
cold water
cold wave
cold weather
collect call
collect material
college student
come about
come across
come again
come and go
come by
come clean
come close
come down
come first
come in useful
come into being
come into contact with
come into the world
come into view
come of age
come off
come out
come out top
come over
come round
come through
come to
come to an agreement
come to an end
come to life
come to light
come to mind
come to nothing
come to power
come together
come under attack
come up
come up with
come upon
come what may
come with
comment on
commercial activity
commercial enterprise
commercial firm
committee meeting
committee member
common bed
common cold
common difference
common factor
common ground
common interest
common knowledge
common language
common law
Common Market
common measure
common name
common people
common person
common practice
common program
common salt
common stock
common year
communication line
communication system
community chest
compare to
complete set
complex number
complex plane
complex system
component force
component part
computer industry
computer language
computer memory
computer network
computer science
computer scientist
computer software
computer system
conference call
conference room
conference table
confidence level
confidence limit
conflict of interest
conflict with
Conservative Party
consider and decide
construction cost
construction plan
construction site
construction worker
consumer protection
contact surface
content word
contract bridge
contract law
contract out
contract work
contrast medium
contrast with
control desk
control flow
control panel
control room
cook up
cool off
copy editor
copy out
count as
count down
count on
count out
country code
country music
county court
county line
county seat
county town
course credit
course of action
course of disease
course of study
course of treatment
court of law
cover charge
cover letter
cover over
cover song
cover up
credit crisis
credit hour
credit limit
credit risk
credit side
credit system
credit union
crew cut
crew member
crew neck
critical mass
critical phase
critical point
critical state
critical time
cross bar
cross country
cross flow
cross off
cross out
cross over
cross product
cross the line
crowd in
crowd out
crowd together
cry out
culture medium
current asset
current period
current price
current situation
current state
current trend
current year
cut across
cut away
cut back
cut down on
cut down the price
cut in line
cut into
cut off
cut out
cut short
daily wage
dance hall
dance music
dark brown
dark horse
dark red
data bus
data communication
data entry system
data flow
data link
data network
date from
date of birth
date of issue
daughter cell
day after day
day and night
day by day
day job
day of the month
day of the week
day shift
dead body
dead language
dead letter
dead loan
dead loss
dead person
Dead Sea
dead space
dead spot
dead weight
deal in
death wish
debt instrument
decision tree
Deep Blue
deep red
deep space
deep water
deliver goods
deliver to
demand loan
democratic party
department head
department of justice
depend upon
development bank
device driver
die by violence
die down
die hard
die of old age
die out
die young
dinner service
direct current
direct election
direct flight
direct object
direct product
direct tax
display screen
display window
distribution network
district council
district court
divide and rule
divide up
division sign
do away with
do battle
do business
do good
do something
do without
Doctor of Medicine
dog food
dog leg
dog show
domestic animal
domestic flight
domestic help
domestic trade
door to door
double bed
double contact
double room
double star
double vision
down and out
down to
draw back
draw blood
draw in
draw lots
draw near
draw on
draw out
draw up
dream about
drink hard
drink up
drive away
drive letter
drive off
drive out
drop dead
drop down
drop in
drop into
drop it
drop off
drop out
drop shot
drop the ball
dry eye
dry goods
dry ice
dry land
dry mouth
dry out
dry up
duty free
each and every
each month
each year
Early effect
early or late
earn money
earth god
earth science
earth up
East Africa
east african community
east germany
East Sea
east side
eastern europe
eastern standard time
easy money
eat at
eat into
economic activity
economic crisis
economic growth
economic growth rate
economic reform
economic system
edge city
edge in
editor in chief
education grant
educational background
educational institution
educational television
egg cell
egg roll
egg white
either way
election campaign
emergency call
emergency measure
emergency service
emergency treatment
emotional state
employment agent
employment rate
empty out
empty set
empty talk
end face
END line
end of the world
end point
end product
end system
end user
energy crisis
energy level
engage in
engine oil
engine room
environmental protection
environmental science
equal to
error message
essential oil
essential point
estate tax
European Central Bank
European Community
European court of justice
European free trade association
European Union
even function
even if
even more
even now
even number
even up
evening dress
evening party
evening school
every month
every night
every single
every time
every week
every year
examine and approve
exchange value
executive committee
executive council
executive order
executive power
executive secretary
exercise book
exercise yard
exhibition game
exhibition hall
exist in name only
expert in
expert system
extend to
extent of power
eye disease
eye movement
eye shadow
face about
face up to
factory price
fail to
fair ball
fair competition
fair trade
fair value
fall back
fall behind
fall down
fall due
fall flat
fall for
fall from power
fall guy
fall in
fall in love
fall in love with
fall into
fall off
fall on
fall out
fall out with
fall short of
fall sick
fall through
fall to
fall to the ground
familiar with
family history
family property
family status
famous person
far and near
far and wide
farm hand
fashion show
fast break
Father Christmas
feature article
Federal Emergency Management Agency
federal government
federal state
federal system
federal union
feed in
feel about
feel bad
feel empty
feel out
feel sorry for
female horse
few and far between
field army
field of view
field of vision
field theory
field work
fight against
fight back
fight for
figure of speech
figure out
file away
file manager
file out
file transfer
fill up
film industry
film studio
final account
final period
final phase
final stage
financial ability
financial control
financial crisis
financial group
financial institution
financial management
financial market
financial organization
financial relief
financial report
financial system
fine gold
fine line
finger mark
finish off
finish school
fire burn
fire control
fire department
fire engine
fire escape
fire sale
fire station
First Cause
first class
first half
first light
first love
first page
first party
first place
first quarter
first stage
first step
first thing
first time
fish ball
fish for
fish meal
fish out
fit out
fit together
fit up
fit with
fix on
fix up
flat bone
flat chest
flight crew
flight path
floor area
flow of air
flow out
flow over
flow rate
flower bed
flower garden
flower girl
flower show
fly by
fly out
fly over
fly up
folk art
folk dance
follow after
follow suit
follow the crowd
follow the example of
follow through
follow up
Food and Drug Administration
food court
food market
food product
food waste
foot soldier
for ever and ever
for fear that
for nothing
for now
for reference
for reference only
for some reason
for sure
for the benefit of
for the first time
for the most part
for the purpose of
for the time being
force feed
force field
force out
foreign aid
foreign capital
foreign company
foreign country
foreign debt
foreign enterprise
foreign matter
foreign minister
foreign mission
Foreign Office
foreign secretary
forest fire
forest green
forget about it
forget it
form of address
form of government
form word
forward contract
forward motion
forward pass
frame of reference
frame rate
free agency
free and easy
free fall
free from
free market
free of charge
free on board
free pass
free trade
free trade area
freedom of action
freedom of association
freedom of the press
fresh fish
fresh water
from beginning to end
from door to door
from head to foot
from here on
from house to house
from start to finish
from the beginning
from then on
from time to time
from top to bottom
from within
front cover
front end
front yard
fruit drink
fruit fly
fruit tree
fruit wine
fuel cell
fuel gas
fuel oil
full amount
full employment
full house
full of
full of life
full price
full stop
full text
full up
full view
function library
function word
gain ground
game machine
game of chance
game theory
gas supply
gather together
gather up
general education
general investigation
general manager
general medicine
general meeting
general office
general plan
general policy
general rule
general secretary
general store
general trade
general trend
German mark
get ahead
get along
get around
get away
get away from
get away with it
get back
get hold of
get in touch with
get into
get into trouble
get involved in
get involved with
get married
get off work
get on with
get onto
get out
get out of hand
get out of trouble
get over
get ready
get the better of
get through
get to sleep
get up early
get well
give an account of
give away
give birth to
give credit
give evidence
give expression to
give in
give notice
give off
give out
give rise
give rise to
give support to
give thanks
give the game away
give to
give up on
give voice
glass eye
global network
global village
go about
go against
go all out
go along
go along with
go around
go away
go back
go back to
go beyond
go easy
go far
go for
go forward
go in
go in for
go into
go into battle
go into effect
go off
go off with
go on holiday
go on stage
go on strike
go on with
go out of business
go out of control
go over
go round
go round and round
go slow
go soft
go straight
go to
go to market
go to town
go to war
go together
go too far
go well with
go with
going to
gold bar
gold exchange standard
gold leaf
gold standard
good book
good deal
good enough
good faith
good guy
good health
good name
good news
good person
good turn
good word
goods lift
goods train
government employee
government minister
government office
government official
government revenue
Great Bear
Great Britain
great circle
great power
Great Wall
Green Party
ground ball
ground control
ground crew
ground level
ground plane
group theory
growth rate
growth ring
guard against
guest house
guest professor
guide dog
guide line
hair style
half hour
half price
hand and foot
hand back
hand down
hand in
hand over
hand roll
hang about
hang around
hang in the air
hang out
hang up
hang up the phone
happen to be
happen upon
happy hour
happy time
hard copy
hard drive
hard metal
hard time
hard up
hard water
hardly any
hate crime
have an audience with
have an easy time
have faith in
have no choice
have no intention of
have no time for
have no use for
have not
have to do with
head down
head for
head office
health care
hear of
heart and soul
heart rate
heat content
heat control
heat energy
heat engine
heat source
heat supply
heat transfer
heat up
heat wave
heavy duty
heavy oil
heavy water
heavy weapon
hell on earth
help out
here and now
hide away
hide from
high and low
high blood pressure
high chair
high class
High Commission
high definition
high five
high interest
high interest rate
high level
high performance
high place
high pressure
high quality
high sea
high society
high speed
high temperature
historical record
hit back
hit it off
hit man
hit rate
hit the target
hold back
hold in
hold in check
hold off
hold on to
hold onto
hold out
hold together
hold up
hold water
hole in one
hole up
home address
home away from home
home base
home computer
home ground
home loan
home rule
home run
Home Secretary
hope for
horse race
hospital bed
hot line
hot money
hot plate
hot spring
hot up
hot water
hot weather
hour hand
house call
house fly
household name
housing development
human body
human face
human head
human relationship
hundred thousand
Ice Age
ice bag
ice chest
ice over
ice plant
ice sheet
identity element
if not
if only
if so
if you please
immediate cause
important person
in active service
in agreement
in agreement with
in all
in any case
in any event
in bad faith
in between
in black and white
in business
in care of
in charge
in company
in company with
in contact
in contrast to
in control of
in deep trouble
in deep water
in due course
in effect
in every possible way
in fashion
in force
in good condition
in good faith
in good order
in great demand
in great detail
in hand
programming
in itself
in kind
in light of
in line with
in love
in love with
in motion
in name
in name only
in no time
in no way
in office
in one breath
in one piece
in operation
in opposition to
in order
in order that
in particular
in place
in position
in power
in practice
in private
in reality
in response to
in season
in service
in short
in short order
in short supply
in silence
in single file
in that case
in that way
in the air
in the bag
in the beginning
in the capacity of
in the dark
in the evening
in the first place
in the know
in the light of
in the middle
in the name of
in the near future
in the open
in the presence of
in the red
in the same boat
in the second place
in the wake of
in the way
in the wind
in the wrong
in this
in this connection
in this way
in time
in time for
in total
in touch with
in turn
in view of
in writing
income account
income policy
income statement
independent of
industrial accident
industrial design
industrial injury
industrial park
industrial worker
information age
information agency
information desk
information science
information system
information theory
initial payment
initial point
initial price
initial stage
inside information
instrument of credit
insurance company
insurance policy
intelligence office
intend to
interest group
interested in
interested party
interested person
internal energy
internal force
internal injury
internal medicine
international call
international community
international court of justice
International Date Line
international fair
international law
international trade
international unit
introduce into
investment bank
issue an order
job application
job title
join up
joint conference
joint operation
joint project
joint statement
joint stock
jump out
jump over
jump the gun
jump the track
jump up
just as
just in case
just in time
just right
just the thing
justice department
Justice of the Peace
keep an eye on
keep away from
keep company with
keep cool
keep down
keep fit
keep in order
keep off
keep out
keep step with
keep the law
keep the peace
keep time
keep under
keep up
keep up with
keep warm
keep watch
key in
key point
key post
key word
kid around
kill off
kill time
kitchen waste
know for sure
know the score
knowledge base
Lady Day
lady of the house
Lake District
land area
land management
land of nod
land reform
land tax
large number
large scale
last day
last time
last year
later on
laugh away
law case
law court
law firm
law of the land
law school
lay down
lay in
lay low
lay off
lay out
lead away
lead by the nose
lead on
lead role
lead story
lead the way
leading figure
leading light
leading role
leaf through
League member
league table
lean against
lean forward
lean on
lean over
learn about
learn by heart
learn of
least value
leave behind
leave off
leave office
leave the country
leave word
Left Bank
left hand
left out
left over
left side
left wing
legal action
legal case
legal code
legal force
legal holiday
legal person
legal principle
legal responsibility
length of service
let alone
let blood
let down
let drop
let go
let go of
Let it be
let off
let out
let pass
let slip
letter of credit
letter paper
letter sheet
level off
level surface
level the score
Liberal Democrat
liberal education
Liberal party
lie down
lie in
lie in bed
lie in wait
lie in wait for
lie low
lie to
lie waste
life force
life form
lift off
lift up
light brown
light green
light industry
light machine gun
light meal
light music
light red
light source
light stick
light up
light water
light wave
like that
limit down
limit to
limit up
limited company
line break
line feed
line judge
line of battle
line of business
line of sight
line up
link together
link up
list price
listen in
listen to
little girl
live action
live it up
live together
live up to
living being
living hell
living person
living thing
loan rate
local area network
local police station
London stock exchange
long distance
long division
long for
long handle
long life
long line
long term
long time
long time ago
look ahead
look around
look as if
look back
look down
look down at
look down on
look down upon
look for trouble
look forward
look into
look over
look through
look towards
look up
look up to
look upon
lose face
lose it
lose money
lose no time
lose out
lose the way
lose touch with
lot number
lot of
lots and lots
confused
love letter
love song
low cost
low interest
low level
low point
low pressure
low speed
low status
low temperature
low water
machine code
machine language
machine room
main body
main class
main engine
main force
main group
main idea
main line
main point
main street
major general
major key
majority decision
majority party
make an error
make an offer
make certain
make clear
make contact
make do with
make every effort to
make fast
make full use of
make good
make into
make it
make light of
retired
make no sense
make noise
make off with
make one
make out
make over
make peace
make provision for
make public
make ready
make reference to
make sense
make sense of
make shift
make sport of
make tea
make the most of
make time
make to order
make trouble
make up
make up for
make up to
make use of
make war
make way
make way for
male and female
male child
male horse
man of the world
management committee
management information base
Many thanks
map out
mark down
mark off
mark out
mark time
mark up
market day
market place
market price
market trade
market value
marriage agency
marriage law
married couple
married man
married woman
marry off
mass communication
mass line
mass production
mass transfer
master copy
master key
master plan
match point
match up
material science
matter of course
may well
means of production
measure for measure
medical expert
medical history
medical insurance
medical knowledge
medical man
medical record
medical school
medical science
medical scientist
medicine ball
medicine man
medium rare
medium wave
meet with
Member of Congress
memory card
Memory Stick
mental capacity
mental case
mental health
mental state
mention by name
metal cover
middle ear
Middle East
middle finger
middle game
middle ground
middle name
middle school
might as well
military base
military campaign
military district
Military Engineer
military force
military government
military group
military hospital
military intelligence
military leader
military officer
military operation
military order
military position
military power
military review
military science
military strength
military threat
military vehicle
milk tooth
mind reading
minute hand
mirror writing
miss the target
mission in life
mix in
mix with
modern dance
modern man
money box
money shop
money tree
month after month
moral character
moral education
moral principle
more often than not
more or less
most likely
most of all
mother country
mother earth
mother ship
mountain pass
mountain range
mouth off
move about
move around
move away
move back
move forward
move house
move in
move on
move out
move over
movie actor
movie camera
movie fan
murder case
museum piece
must have
my boy
name day
narrow bed
narrow escape
national capital
National curriculum
national day
national debt
national guard
National Health Service
national holiday
national law
national policy
national security
National Security Agency
natural economy
natural environment
natural language
natural law
natural mother
natural number
natural person
natural resource
natural science
natural selection
near by
Near East
near the mark
near to
necessary condition
need not
need to
negative energy
negative number
negative pressure
negative value
neither here nor there
network service
new Age
new blood
New Britain
new construction
new deal
New England
new growth
new model
new product
new south wales
new style
new technology
new type
New World
New York
New York City
New York State
New York stock exchange
news agency
news article
NEWS FEED
news media
news story
newspaper office
next month
next time
next to nothing
night and day
night club
night life
night school
night sky
night soil
night vision
no chance
no connection
no good
no less than
no matter
no matter how
no matter what
no more
no more than
no use
no way
noise reduction
normal cost
normal distribution
normal force
normal position
normal school
normal state
North Africa
North America
north sea
north side
north star
north wind
Northern Ireland
not bad
not equal to
not good
not in the least
not less than
not long ago
not much
not necessarily
not only
not so
not so bad
not to mention
not to speak of
not too bad
not too well
not up to much
not very
nothing else but
nothing more than
novel idea
now and then
nuclear energy
nuclear fuel
nuclear medicine
nuclear potential
nuclear power
nuclear power plant
nuclear reaction
nuclear waste
nuclear weapon
nuclear winter
number line
number theory
number two
object lesson
of age
of all people
of every description
of great concern
of late
of little value
of no account
of no use
of one mind
of the day
of use
off and on
off course
off guard
off season
off side
off the beat
off the mark
offer for sale
office building
office worker
official communication
official document
official language
official letter
official price
official record
oil and gas
oil field
oil painting
oil price
oil tank
old and young
old city
old folk
old hand
old school
Old Style
old woman
old world
on account of
on and off
on and on
on average
on business
on call
on demand
on edge
on end
on full pay
on good terms with
on guard
on hand
on land
on no account
on one hand
on show
on that day
on the basis of
on the edge of
on the floor
on the go
on the ground
on the high side
on the job
on the low side
on the move
on the one hand
on the other hand
on the point of
on the right track
on the road
on the run
on the scene
on the spot
on the table
on the way
on top
on top of
on top of that
on tour
on trial
on your guard
once again
one after the other
one and all
one and only
one more
one night stand
One Piece
one time
only child
only for
only if
only when
open car
open door policy
open fire
open for business
open network
open onto
open out
open sea
open set
open shop
open source
open space
open system
open to traffic
Open University
open up
open wide
opening price
opening speech
opportunity cost
or else
or so
order number
organization of american states
original copy
original document
original form
original idea
original text
original work
other half
other than
promising
out and out
out in the cold
out of character
out of control
out of date
out of fashion
out of form
out of hand
out of office
out of order
out of place
out of power
out of practice
out of reach
out of shape
out of stock
out of the blue
out of the question
out of the way
out of this world
outside of
outside the law
over and above
over and over
over and over again
over the top
over time
overall length
overall plan
package holiday
page boy
page break
page number
pain in the neck
paint the town red
panel discussion
paper cup
paper flower
paper money
paper tape
parent and child
parent company
parent population
part company
part number
part of
part of speech
part with
particular solution
partner in crime
party in power
Party member
pass away
pass by
pass down
pass for
pass on
pass out
pass over
pass through
pass to
pass water
past history
past master
pay as you go
pay back
pay day
pay in full
pay later
pay lip service to
pay off
pay out
pay respect to
pay tax
pay up
peace and security
peace settlement
perform an operation
performance artist
period of time
person in charge
person in the know
personal injury
personal letter
personal property
phase difference
phase out
phase space
physical body
physical condition
physical education
physical exercise
physical property
physical sign
physical strength
pick and choose
pick at
pick off
pick out
pick over
pick up
pick up speed
picture frame
piece of music
piece of writing
piece rate wage
piece together
pilot scheme
place an order
place name
place of birth
place of business
place of interest
plan out
plane figure
plane tree
plane wave
planning department
plant disease
play around
play back
play dead
play down
play for time
play house
play it by ear
play out
play the market
play the role of
play with fire
please reply
plus sign
pocket book
pocket watch
point at
point at issue
point of sale
point out
police car
police department
police dog
policy decision
political economy
political law
political movement
political party
political program
political situation
political thought
poor people
popular front
popular science
popular song
position effect
positive charge
positive number
positive value
post away
post horse
post office box
potential drop
potential energy
potential well
pound sign
power cut
power play
power point
power series
power source
power struggle
power supply
practical application
practical value
practice court
practice medicine
present for payment
present to
present value
press down
press for
press forward
press into service
press on
pretty boy
price competition
price level
price list
primary election
primary forest
prime factor
prime number
prime of life
prison camp
prison cell
prison guard
prison term
private business
private capital
private citizen
Private First Class
private key
private law
product manager
product mix
production capacity
production facility
production unit
profit and loss
profit and loss account
profit tax
program library
program manager
project management
project manager
promise to pay
property owner
property right
property tax
protect against
provide for
public administration
public discussion
public enemy
public enemy number one
public enterprise
public figure
public good
public health
public holiday
public housing
public interest
public key
public land
public law
public money
public office
public order
public property
public security
public spirit
public telephone network
public trial
public trust
public welfare
pull at
pull back
pull into
pull off
pull over
pull through
pull together
pull up
push around
push away
push back
push down
push forward
push on
push out
push over
put about
put an end to
put back
put down
put forward
put in
put in an appearance
put in place
put into
put into effect
put into operation
put into practice
put money into
put off
put on an act
put on record
put on the market
put out to contract
put right
put through
put to
put to death
put to the test
put to use
put to work
put together
put under
put up
put up with
quick fix
quick look
race against time
race car
race course
radio station
radio wave
Rain Man
raise hell
raise money
raise up
rare earth
rare earth element
rare gas
rate of exchange
rate of flow
rate of return
rate of work
reach an agreement
reach to
read out
reading group
reading head
reading material
reading room
ready to
real estate agent
real income
real number
real thing
real time
record player
red army
red blood cell
red card
Red Cross
Red Guard
red line
Red Notice
Red Sea
red shift
red soil
red star
reference book
reference frame
reference material
reference point
reflect on
reform school
regard as
region code
regional court
Regular Army
regular expression
regular meeting
relatively prime
relief payment
religious belief
religious leader
religious order
religious service
religious text
rely upon
remove and replace
repeat customer
replace with
report back
representative office
republican party
research and development
research report
research worker
respect the law
response time
responsible for
responsible person
rest area
rest easy
rest in peace
rest with
return address
return on investment
return visit
rich in
rich man
rich person
ride on
right away
right hand
right to vote
right way
right wing
ring finger
ring pull
ring road
rise and fall
rise from the dead
rise to
rise to power
rise to the occasion
risk assessment
risk management
river bed
road construction
road race
road surface
road tax
rock music
rock salt
roll about
roll call
roll out
roll over
roll up
room and board
room temperature
root for
root of tooth
root out
root system
root up
round dance
round figure
round off
round table conference
round up
route step
royal power
Royal Society
rule by law
rule out
run after
run against
run around
run dry
run for office
run high
run into
run its course
run off
run out
run out of
run over
run short
run short of
run through
run up
run wild
rural area
safe period
safety check
safety feature
sale price
sales agency
sales agent
sales event
sales representative
sales staff
sales volume
salt lake
Salt Lake City
salt water
sample size
save money
save trouble
school age
school district
school of thought
scientific experiment
scientific knowledge
scientific management
scientific research
Scotland Yard
screen door
screen off
screen test
screen window
sea horse
sea salt
sea star
search high and low
search out
search party
search tree
seat of government
second class
second half
second hand
second hand goods
second marriage
second nature
second party
second person
second quarter
second stage
second to none
second world
Second World War
secretary of state
section chief
Security Council
security measure
see off
see the world
see through
seek after
seek employment
seek for
seek out
seem like
selection test
sell off
sell short
sell up
send away
send back
send off
send out
send through
send to
send word
senior high school
senior management
senior officer
sense of direction
sense of movement
sense of responsibility
sense of security
sense of touch
sentence pattern
separate off
separate out
serious crime
serve as
serve in the army
serve notice
service charge
service contract
set about
set at
set down
set foot in
set foot on
set free
set in motion
set off
set on fire
set out
set right
set store by
set theory
set to music
set up
settle on
settle out of court
shadow cabinet
shadow play
shake off
shake out
shake up
shape up
share price
sheet music
sheet of paper
ship out
shoe tree
shoot down
shoot up
short form
short list
short of
short pass
short range
short term
short time
shot put
shoulder bag
shoulder mark
shoulder to shoulder
show off
show the way
show up
shut down
shut off
shut out
shut up
sick leave
sick person
side by side
side chain
side door
side horse
side job
side road
side street
side wall
side with
sign in
sign language
sign up
similar to
simple sentence
simply put
sing out
single bed
single out
single phase
single room
sit around
site plan
size up
skin cancer
skin disease
sky blue
sleep around
sleep in
slip away
slip of paper
slip out
slip ring
slip through
small boat
small business
small capital
small change
small person
small ship
small town
so as to
so be it
so long as
so much
so much so that
social class
social democracy
Social Democratic Party
social environment
social group
social insurance
social justice
social movement
social relation
soft in the head
soft loan
soft roll
soft touch
software package
software system
soon after
sort out
sound box
sound card
sound effect
sound like
sound off
sound out
sound quality
sound track
sound wave
source address
source code
source language
source material
source of revenue
South Africa
South America
South Island
south side
Southern Cross
Soviet Union
space bar
space flight
space out
space ship
space walk
speak about
speak highly of
speak of
speak out
speak the truth
special agent
Special Air Service
Special Branch
special district
special duty
special education
special fund
special issue
special price
special service
specific heat
specific volume
speech recognition
speed camera
speed of light
speed of sound
speed up
spirit level
spirit world
spot check
spring balance
spring break
spring roll
spring up
spring water
St George
St Paul
staff member
staff officer
stage business
stage name
stand above
stand against
stand alone
stand at attention
stand by
stand firm
stand for
stand for election
stand guard
stand in for
stand off
stand out
stand tall
stand trial
stand up to
standard form
standard method
standard of conduct
standard practice
standard time
star fruit
star network
Star of David
stare at
start over
start up
start work
State Council
State Department
state enterprise
state government
state line
state of emergency
state of matter
state policy
state university
state visit
statement of account
stay at
stay over
stay together
stay warm
steal away
steal into
steal the show
step away
step back
step by step
step dance
step down
step in
step into
step on
step on the gas
step out
step out of line
step over
step up
stick by
stick in
stick on
stick shift
stick to
stick together
stick up
still water
stock price
stock up
Stone Age
stop at nothing
stop motion
stop order
stop over
stop up
stop work
store credit
store up
story line
straight edge
straight forward
straight line
street corner
street light
stress field
stretch out
strike back
strike camp
strike down
strike home
strike off
strike out
strong force
strong point
strong suit
student union
subject to
succeed to
such and such
suffer from
suit of clothes
summer camp
summer school
sun god
sun light
sun room
Sunday school
supply and demand
supply chain
supply ship
support level
sure enough
sure thing
surface area
surface soil
surface water
surprise attack
sweet talk
system of government
table salt
take action on
take advantage
take aim
take along
take an opportunity
take away
take back
take care of
take charge
take charge of
take control
take control of
take cover
take down
take effect
take hold of
take in
take into consideration
take leave
take leave of
take no account of
take no notice
take no notice of
take note of
take office
take on
take out
take over
take part in
take pleasure in
take seriously
take shape
take stock
take stock of
take the blame
take the field
take the long view
take the opportunity
take the place of
take time
take time off
take to
take to be
take to heart
take to the road
take trouble
take up
talk back
talk big
talk of the town
talk over
talk over the telephone
talk sense
tank ship
tape drive
tape measure
tape player
target language
target ship
tax code
tax cut
tax law
tax reduction
tax system
tea bag
tea break
tea party
tea service
tea set
tea shop
tea tree
teach by example
team leader
team spirit
tear at
tear down
tear gas
tear off
tear open
tear up
technical school
telephone call
telephone card
telephone exchange
telephone line
telephone network
telephone service
telephone set
television program
television set
television station
tell of
tell off
tell the truth
temperature contrast
temperature rise
temperature scale
ten thousand
tend to
tend towards
term of office
terms of payment
test drive
test flight
test paper
test room
test run
test sample
test solution
text box
text editor
text file
That will do
the last
the limit
the moment of truth
thin film
thin out
thin person
think back
think better of
think highly of
think over
think tank
think through
think twice
think up
third class
third person
Third World
this evening
this life
this month
this much
this once
this time
this way
this week
through and through
through train
throughout history
throughout the land
throw down
throw in
throw off
throw out
throw up
thus and so
ticket window
tie up
time after time
time and again
time and time again
time difference
time machine
time of day
time of year
time period
time series
time to come
title bar
title page
to blame
tomorrow morning
tone of voice
too bad
too late
too soon
top class
top gun
top off
top priority
top side
top speed
top up
total energy
total price
total profit
total value
total weight
touch at
touch down
touch on
touch up
touch upon
tough guy
towards evening
town planning
track and field
track down
track number
trade agreement
trade association
trade fair
trade in
trade organization
trade route
trade school
trade show
trade war
trade wind
traditional chinese medicine
traffic accident
traffic circle
traffic control
traffic island
traffic police
traffic sign
train of thought
transfer fee
transfer payment
transfer to
travel agency
travel around
travel bag
travel by
travel time
travel to
treat as
tree branch
trial balance
trial judge
trial period
trial run
trial sale
trouble spot
true love
true statement
true to life
truth table
truth to tell
try hard
try out
turn about
turn around
turn away
turn back
turn down
turn in
turn inside out
turn out
turn over
turn round
turn to
turn up
type species
typical case
under cover
under investigation
under joint management
under pressure
under the rule of
under the skin
under the sun
unit price
united front
United Press International
United States
United States of America
University City
university student
until now
up here
up to
up to now
up to the mark
up to the present
up to then
upper arm
Upper House
upper limit
urban area
US Army
US Congress
use for
use in common
use up
used for
used up
user agent
usual practice
value for money
variety show
variety store
very fast
very good
very hard
very light
very likely
video camera
video card
video conference
video player
video program
view as
voice message
Voice of America
volume of trade
vote of thanks
wait and see
wait on
wait until
wait upon
Wake Island
walk about
walk around
walk away
walk into
walk over
wall effect
Wall Street
want to
war crime
war game
war party
warm front
wash away
wash clean
wash down
wash off
wash out
wash up
waste away
waste material
waste paper
waste product
waste water
watch for
watch glass
watch over
watch spring
water bird
water damage
water down
water gate
water gun
water hole
water ice
water level
water pressure
water source
water tank
water treatment
water treatment plant
water under the bridge
wave band
wave form
wave front
wave function
wave motion
wave number
way back
way out
weapon system
wear and tear
wear down
wear out
weather station
welfare policy
well off
well out
well up
West Africa
West Germany
West Point
West Side
What do you think
what for
what way
while away
white blood cell
white book
white heat
white hole
white horse
white house
white lie
white line
white night
White Paper
White race
White Sea
white stick
white sugar
whole length
whole number
whole tone
wide area network
wide of the mark
wide open
wide range
wild card
wild dog
wild hair
wild horse
win back
win over
wind around
wind down
wind farm
wind instrument
wind park
wind power
wind screen
wind up
window frame
window seat
wine list
wish for
wish list
with all speed
with child
with difficulty
with great care
with might and main
with regard to
with the help of
with this
within reach
within sight
without authority
without doubt
without end
without equal
wood spirit
word class
word count
word family
word for word
word order
work for
work force
work out
work shift
work station
work together
work unit
World Bank
World Cup
world economy
World Health Organization
world power
world record
World Trade Organization
World War one
world war two
write about
write back
write off
write out
writing desk
writing paper
writing style
wrong side
yard line
year after year
yellow card
yellow green
yellow man
Yellow race
Yellow Sea
yellow spot
yet again
young and old
young bird
young girl
young lady
young man
young person
young woman
your face
youth day
absence without leave
narrative
provider
return journey
brief introduction
tin
relieve
pine
roof of the mouth
roof plate
pay the rent
for rent
early warning
early warning system
warning device
low grade
inadequate
criminal at large
criminal case
criminal charge
criminal court
criminal law
criminal police
criminal procedure
criminal record
major criminal
war criminal
oak
with emphasis
accuracy
rubber band
remedy
grass family
Australian
overwhelming
Muslim
legacy
speculation
jurisdiction
ours
salmon
adapt to
concede
parliamentary
confess
tightly
instruct
fist
Peter
sustain an injury
sustain economic growth
high resolution
princess
corruption
uncomfortable
civilian
panic
steak
daddy
main channel
voice channel
unfair
instinct
busy signal
signal light
signal station
turn signal
warning signal
vanish
boyfriend
golden mean
golden rule
golden section
nasty
insert
jaw
knock against
knock down
knock off
knock out
knock together
Anna
sensation
managing director
precious
precious metal
candle
stair
at public expense
business expense
Mexican
soccer
widow
sea turtle
hook
triumph
foundation stone
Free Software Foundation
without foundation
spill
danger zone
dead zone
free trade zone
green zone
industrial zone
special economic zone
war zone
zone plate
weak base
weak force
weak link
weak point
weak side
weak spot
supreme court
supreme soviet
stance
fascinating
landscape painting
fraction
grand justice
grand total
spare
spare part
spare time
delight
influential
grasp
subsidy
a digital camera
the digital age
notably
installation
builder
passenger plane
passenger ship
passenger train
passenger vehicle
advice column
plate column
special column
chin
interfere
sharp image
sharp pain
casualty
a steady job
rifle
safely
ankle
guardian
according
according to
foreign investor
warmth
edit
Newcastle
bombing
dynamic
formerly
breakthrough
farming
public expenditure
stiff
rod
cola
mutter
Howard
registration
air gap
generation gap
wind gap
in good taste
in poor taste
sense of taste
thumb
execution
density
Berlin
play a dominant role
resign from
array
cab
progressive
preliminary
court hearing
double hearing
hard of hearing
hearing aid
joint hearing
sense of hearing
vaccine
water conservation
metropolitan
consumer finance
corporate finance
finance minister
minister of finance
sleeping pill
thick fog
intellectual property
by comparison
comparison table
Lucy
brand new
postpone
Maggie
testimony
acute
civil defence
defence
self-defence
electoral
translation
unhappy
a large vocabulary
tutor
organism
ideological
iron man
iron out
iron ring
white iron
seal
ray
X-ray
cooperate
disclose
launch a satellite
provoke
vertical
direct marketing
marketing campaign
supply and marketing
test marketing
trainer
tennis court
instantly
mall
shopping mall
bake
sensible
business center
call center
center forward
center of force
center on
city center
dead center
distribution center
medical center
research center
trade center
World Trade Center
leisure
leisure centre
senator
barn
advance notice
advance payment
advance sale
pay in advance
hostile
undoubtedly
partial
bank of japan
capital of Japan
Sea of Japan
civil engineering
nuclear engineering
value engineering
tired of
tired out
get a promotion
sales promotion
yield to
regret
a presentation ceremony
opening ceremony
dock
Victoria
comparable
tray
be vulnerable to
Kent
an incentive to study
devil
practically
balance wheel
water wheel
neutral
verbal
entitled
applicant
Matthew
bold
corner kick
kick off
kick out
technical assistance
surrounding
cognitive
air raid
raid
exceed the speed limit
induce
be polite to
statue
light beer
root beer
humanity
capital territory
enemy territory
Northern Territory
sphere
correspond
dawn
prevention
violation
in decline
cultivate
not guilty
unusual person
prosecutor
working day
working memory
working procedure
forehead
seventh
suffering
bat
coup
hunter
drawer
marine
shallow
error of judgment
judgment day
pass judgment on
fortunately
pat
sustainable
Native American
native language
native place
native soil
fierce
complex variable
independent variable
real variable
variable star
gold mine
advise against
trunk
sensitivity
dissolve
seemingly
jealous
sufficiently
inch
Alexander
homeless
verdict
forum
counselor
capable of
capable person
galaxy
pour down
pour out
really and truly
apparent temperature
offender
grief
Gordon
gradual
dedicate
in secret
secret agent
secret code
secret document
secret plan
secret service agent
secret society
closure
fiscal
fiscal year
be desperate for
convict
grey hair
dividend
tuck
rebuild
leave aside
push aside
put aside
set aside
step aside
rip
cloud bank
cloud nine
assurance
life assurance
presidency
enclose
give a lecture
machinery
availability
elementary
elementary school
restoration
disposal
neat
exclusively
disappointment
double bond
government bond
performance bond
public bond
single bond
trust bond
international airport
animal fat
fat person
leaf fat
versus
fire truck
premium
aggressive behaviour
obey the law
specimen
frown
defender
happily
opt
photo shoot
excessive
striking
declaration
car bomb
tear bomb
time bomb
Coast Guard
East Coast
United States Coast Guard
productive
vitamin
invisible
bias
criminal suspect
desirable
mutual understanding
a mutual friend
resignation
unemployed
bounce
nature reserve
reserve a table
coherent
lucky draw
memorial
rear
the animal kingdom
popularity
marriage by capture
Catholic Church
whoever
inspiration
herb
constant capital
constant force
constant pressure
constant price
constant state
constant temperature
play a prominent role
surface tension
bow
exaggerate
cling
dean
riot
riot police
flour
extended family
Korean
gain an insight into
formally
quote out of context
runner
runner-up
catalogue
medical specialist
autonomy
American War of Independence
declare independence
Mike
constituency
breast cancer
copper
a severe punishment
namely
broadcast
treasure
voting
dot
coastal
severely
genuine leather
genuine concern
inhibit
Francis
twentieth
transportation
black core
core course
be innocent of
similarity
intent
Terry
ladder
terminate
chicken breast
chicken farm
chicken leg
chicken meat
chicken stock
invest in
a joint venture
solely
update
percentage point
Irish person
Irish Republican Army
thigh
skilled
bother about
sunlight
tariff
dentist
take prisoner
hierarchy
exit
liver
realm
aye
host computer
host country
host team
actively
calm
first impression
suburb
carve
convenient
deputy director
Colin
reckon
symbolic
a strong earthquake
examination paper
physical examination
take an examination
body mass index
index finger
index fund
price index
stock market index
offering
classify
peace treaty
extract
keep an appointment
letter of appointment
miss an appointment
seize an opportunity
seize the chance
be badly injured
undergo an operation
undergo training
the highlight of the trip
offensive
bind over
bind together
bind up
terrorism
laser
breeze
ethical
waist
Victorian
wander around
apartment building
clay
drought
fundamental law
fundamental principle
fundamental tone
liquid
debut
Durham
cast aside
cast away
cast off
burning
deem
pulse
sergeant
probability
contemplate
frank
sweat
snow chain
snow line
snow white
computer virus
miner
buck
storm wind
take by storm
theft
intensive
intensive care
revelation
lighting
sleeve
allowance
nursery
nursery school
slogan
break apart
come apart
fall apart
pull apart
set apart
take apart
tear apart
line drawing
perspective drawing
collar
appraisal
steadily
banker
Paris green
University of Paris
concession
combat
skull
capitalism
crawl
depressed
divine
protective
secondly
champagne
trader
proposition
monument
rage
breach
supervisor
verse
collaboration
avenue
class origin
country of origin
place of origin
referee
pad
bread roll
a pair of scissors
successor
warrior
magnificent
parade
lesser
ridge
custody
solid gold
solid line
solid solution
solid state
instructor
pope
dignity
outdoor
substantially
chamber of commerce
commerce
tighten
mysterious
bear witness
witness to
application layer
data link layer
layer upon layer
network layer
physical layer
single layer
surface layer
doll
with enthusiasm
enthusiasm for
Anthony
tribute
shed
rally
cell cycle
cycle time
economic cycle
freely
reportedly
deaf
monopoly
weird
minimal
unnecessary
ethics
take exception to
without exception
permanent resident
permanent tooth
hard steel
high speed steel
steel ball
steel bar
steel industry
steel plate
lord
frightened
anymore
be anxious about
be anxious to do
inner cell mass
inner ear
inner product
blank
socially
gathering
tender
pin
giraffe
Douglas
cage
badminton
back to square one
fair and square
mean square
public square
set square
square foot
square off
square root
square up
an inevitable result
gold rush
rush in
rush into
rush out
rush to
LA
bronze
bronze medal
conscience
silent movie
Silent Night
silent treatment
theology
frankly
Jimmy
seed plant
allege
parental
no parking
summarize
garlic
arrow
minor key
minor planet
minor role
Gary
beast
weaken
Kate
drive mechanism
attractive force
nomination
duration
navy
frontier
be curious about
dumpling
food stamp
stamp duty
arena
scan
terrace
illusion
loop
ballot
ballot box
marble
auction
unfortunate
boring
carriage
tip off
expedition
syndrome
murmur
appreciation
plastic surgery
genius
main switch
power switch
switch box
switch off
switch on
switch over
switch to
straw
a grain of sand
violate
boot camp
boot up
cold cream
face cream
hand cream
do proud
urge on
Cultural Revolution
Industrial Revolution
October Revolution
brass
marginal
regulatory
suspicious
reminder
European parliament
Member of Parliament
control tower
observation tower
tower above
tower of strength
tower over
conceal
cart
drug resistance
patience
amid
donation
command line
command name
command respect
high Command
in command
separately
teenage
eyebrow
mainstream
celebrity
linguistic
a major shareholder
partially
acid salt
weak acid
protocol
reproduce
to be precise
modification
air lock
combination lock
lock out
lock up
spring lock
humour
sense of humour
charm
behalf
be grateful for
be grateful to
express emotion
counsel
wedding day
wedding dress
wedding night
hostility
vague
outlet
ambassador
a controversial issue
eighth
overlook the sea
overlook a mistake
unemployment rate
tourism
nuclear interaction
strong interaction
weak interaction
plunge
dessert
outsider
cricket
migration
Christopher
advertise
mobile home
Essex
sadly
darling
willingness
sack
side dish
retailer
fishing boat
fishing ground
fishing season
donor
validity
black friday
Good Friday
vital capacity
vital force
toxic
bull
server
proclaim
hazard
by subway
subway station
international finance corporation
affection
breakdown
nervous breakdown
voyage
costume
mental illness
serious illness
Lloyd
seldom
cotton wool
Dublin
lid
refusal
tackle a problem
fishing tackle
tragic
deadly
costly
rhetoric
Kevin
creep
at first glance
glance at
glance through
breed
mechanic
ongoing
meaningful
trustee
vs
testify
a strong competitor
frame check sequence
sequence number
Diana
performer
utility bill
loyal
cruel
patent
compete against
magnetic
magnetic field
distributor
plea
cathedral
tile
sentiment
academy
indigenous
electronics
damp
passing
crush
romance
anonymous
external force
conspiracy
meantime
bend down
bend over
out of print
print head
print media
print run
print shop
photography
sacrifice
stumble
hostage
orchestra
devote time to
rejection
basement
nationality
set phrase
turn of phrase
congressional
good reputation
of high reputation
inspect
justification
ash
aggression
occupy by force
data processing
racism
drag and drop
drag in
drag on
drag out
acre
straightforward
feminist
contend
venue
test a hypothesis
put forward a hypothesis
spine
naval
Westminster
advisory
manual
bucket
Atlantic
belly
United States Senate
depart
feather
Egypt
visa
paradox
in reverse order
reverse a car
book jacket
down jacket
life jacket
oil sand
sand bar
sand table
sea sand
vegetable dish
vegetable garden
vegetable oil
competence
Spanish fly
breeding
be convinced that
retire from office
membership card
annually
main peak
mountain peak
peak season
peak value
vein
talent show
systematic
import and export
citizen journalist
broker
fine silver
silver bar
silver plate
silver screen
silver standard
silver wedding
diagnose
alike
blood relative
close relative
relative address
relative position
marked
compliance
gulf
suspension
pay a deposit
California
odd function
odd job
odd number
harmony
parameter
apologize for
apologize to
forbid
fatal
accurately
bless
atom
predecessor
instant
bureaucracy
business establishment
departure time
calendar
data stream
go with the stream
mountain stream
breathe in
breathe out
breathe upon
recovery rate
honestly
depth charge
depth of field
compel
eligible
classification
downstairs
disadvantage
drown
fruit knife
kitchen knife
table knife
re
discourage
have substance
simple substance
jazz
entertain
remarkably
composer
aesthetic
teen
Albert
delegation
Evening Prayer
Lawrence
intimate
left justify
right justify
ocean current
ocean floor
ocean wave
Southern Ocean
cultural heritage
pedestrian
awake
smash
texture
distress
philosophical
openly
sympathetic
racial discrimination
discrimination against
confrontation
exotic
a major supplier
air transport
international air transport association
public transport
through transport
transport layer
transport network
transport service
transport ship
locally
ambiguous
supervision
under repair
legal dispute
cutting edge
hut
ethnic group
ruin
presidential system
a reliable source
reliable information
chop
haul
Owen
legally
Captain James Cook
publishing
publishing house
goodness
integrate into
integrate theory with practice
bankruptcy
proceed to
suppress
Indian
crude
crude oil
situate
decision-making
parallel
dip
tonne
wedding reception
selected
wholly
boast
invention
have a cough
civic
rolling
supplement
likewise
a new recruit
elder
patrol
practical joke
boundary layer
boundary line
boundary point
national boundary
steer
Islam
tempt
do harm to
marathon
statutory
incidence
regain
importantly
stir up
stir up trouble
curiosity
bubble
worldwide
disaster area
fire disaster
portray
supper
intact
halt
face pack
field pack
ice pack
pack animal
pack up
trophy
likelihood
credibility
lad
magnitude
dictate
conventional method
advertising column
cultural diversity
a diversity of
ill will
speak ill of
spouse
planner
terribly
suspend from
shield
pure and simple
pure gold
Pure Land
pure tone
allocation
circulation
contradict
counseling
roast beef
cholesterol
manufacture
quotation
punch
fame
wet dream
wet look
wet nurse
wet through
remains
behind schedule
work schedule
bang
donate
rib
originate
character string
string theory
bicycle
tremble
privately
high priest
slap
musical box
musical note
musical phrase
musical scale
musical score
alcohol acid
sugar alcohol
wood alcohol
constituent
in addition to
primitive
lamb
scratch
blend
fossil
exhaust
superb
modify a plan
hand in an assignment
overnight
cheer
forecast
piece of cake
pound cake
fantastic
Russell
chapel
black coal
brown coal
coal bed
coal black
coal gas
coal measure
gas coal
hard coal
manuscript
colonel
slide rule
slide show
free port
home port
open port
port authority
port of call
port wine
treaty port
elevator
restraint
threshold
unknown soldier
Maria
natural phenomenon
patron
Society of Jesus
charming
fur
succession
at fault
double fault
find fault
find fault with
foot fault
normal fault
transform fault
sodium
electron
outfit
thread
rug
a lack of motivation
absent
immune
immune system
packet
case sensitive
light sensitive
sensitive plant
corn oil
retirement pay
retirement pension
motor coach
motor hotel
motor launch
motor vehicle
worthy
clash
documentary
certainty
exceptional
false appearance
false name
false report
false step
alien
abundant
Poland
Nottingham
matrix
lively
feasible
Oxford
revive
chat show
jungle
Sheffield
Kelly
electronic communication
electronic computer
electronic money
electronic music
electronic network
profitable
birth certificate
in essence
of the essence
lower class
lower house
Clare
placement
marker
Susan
foreigner
hunger strike
omit
compile
fifth column
liberation
inappropriate
freight
suburban
porch
energetic
Central African Republic
Federal Republic of Germany
German Democratic Republic
Republic of Ireland
birthday present
Davies
be rude to
violent death
scent
diameter
jar
formulate
morality
precede
shocked
helmet
dance drama
cable car
Cable television
cable TV
power cable
armed police
in full swing
swing door
swing state
cash on delivery
collect on delivery
date of delivery
delivery room
delivery time
express delivery
home delivery
special delivery
glimpse
do the laundry
positively
strand
cord
listener
nonsense
rumour
pose as
irony
trait
momentum
accusation
apology
foster
temporarily
mining
refuge
aged
middle-aged
reassure
be identical to
lately
retail price
a retail store
enthusiastic
therapist
dragon
penalty kick
penalty shot
make an outline
wooden horse
inhabitant
peculiar
secular
philosopher
wholesale
sand martin
widen
make a reservation
a new immigrant
shrink
operational
directive
friendly match
friendly state
on friendly terms
bolt
uncover
correspondence
nursing
nursing home
bad luck
by good luck
ill luck
in luck
out of luck
watermelon
conventional wisdom
military personnel
personnel management
personnel office
security personnel
commentator
fortunate
frustrated
tribunal
brake
hedge
exclusive of
an exclusive interview
bride
fetch
go to pot
learner
complication
spray
grammar school
workplace
accountability
air mail
express mail
mail coach
rack
keep pace with
set the pace
smoking
caution
modern era
conduct electricity
sketch
clutch
scrutiny
environmental pollution
noise pollution
oil pollution
slim
daily routine
Jackson
invade
be upset about
firework
breathing
breathing space
mobility
merge
output power
peak power output
power output
total output
impulse
exclusion
central nervous system
sovereignty
rubber
preach
hesitate to ask for help
hesitate about
a market segment
drill
follower
drug dealer
pioneer
pavement
contact lens
lens
fishing net
net ball
net income
net present value
net profit
net value
net weight
net worth
click
surrender
owl
worm
selfish
assembly hall
assembly language
assembly plant
general assembly
historically
reach a consensus
sense of smell
decline an invitation
probe
explicitly
inn
shaft
congregation
chamber music
chamber pot
cloud chamber
lower chamber
upper chamber
bound
sailor
visible light
visible range
rough and ready
rough drawing
rough edge
rough estimate
compliment
peel
prescribe
extreme point
in the extreme
ecology
projection
a subtle difference
backwards
Turkish
mushroom
retreat
screw
passive
summon
the web
web
immense
wagon
common multiple
least common multiple
holy city
Holy Father
Holy Land
holy see
Holy Spirit
holy war
holy water
holy week
half load
heavy load
load capacity
rainy season
solar energy
the solar system
in sum
sum of money
sum up
knot
illegal profit
mentor
grid
despair
transition metal
agenda item
weave
whip
orbit
continually
a flat tyre
prospective
hug
independently
disagreement
innovative
broadly
scenery
a flexible schedule
qualified
lords
new moon
over the moon
cheat
blessing
Wright
embody
petition
inflation rate
embarrassment
meet the criteria
criteria for selection
smooth down
smooth muscle
smooth out
alright
convert into
convert to
cemetery
irrelevant
make a withdrawal
graphics
steel wire
telephone wire
wire back
wire drawing
wire grass
excess
Iran
plastic wrap
wrap around
wrap up
faction
civil obligation
pro
military rank
official rank
social rank
economic depression
great depression
in summary
a brief summary
Clinton
wilderness
cash crop
crop circle
crop failure
crop up
Microsoft
quest
contrary
mercy
injection
athletic
occupational
defect
capital of Italy
chew
utterly
murder mystery
accelerate
coffin
superficial
inclined
spectator
cheek bone
gospel
beard
relevance
bizarre
gender role
be disappointed with
pity
APPLE computer
love apple
sugar apple
be satisfied with
rob
noon
circulate
provincial
useless
alert
lump
blast
lounge
encouragement
cater
rail against
steel rail
curl
talented
hydrogen
coal dust
dust cloud
dust fall
dust jacket
dust off
dust storm
go up in smoke
smoke bomb
smoke tree
worship
dioxide
fog
spit
unprecedented
electric charge
electric control
electric current
electric fan
electric field
electric iron
electric light
electric motor
electric potential
electric power
electric power plant
electric shock
electric switch
electric wave
General Electric
empty stomach
confirmation
get mad
go mad
chemical analysis
chemical bomb
chemical bond
chemical change
chemical combination
chemical element
chemical energy
chemical engineering
chemical examination
chemical property
chemical weapon
guerrilla
noble
disturbing
aspiration
sincerely
silently
teddy bear
bad publicity
solo
reconstruction
scramble
cartoon
soar
psychological condition
chancellor
distract
around the clock
clock face
clock on
clock tower
turn back the clock
wall clock
water clock
work against the clock
discharge
presentation layer
exile
be reluctant to leave
balloon
architectural
a strong correlation
correlation between
coalition government
bill of exchange
foot the bill
way bill
disturbance
basin
kneel
capital of Australia
South Australia
Western Australia
recruitment
remainder
swell
orthodox
franchise
abruptly
ironically
supposedly
passion flower
passion fruit
gravel
interact
mandate
allegedly
annual salary
basic salary
bomber
at random
a random sample
outbreak
thrust
manufacturing company
manufacturing environment
manufacturing industry
manufacturing plant
manufacturing process
computer hardware
joan
dive
by extension
file name extension
specification
glass tube
inner tube
picture tube
tube well
spiritual leader
spiritual world
a legitimate reason
textile
literary work
literary works
slot
choir
disclosure
hot potato
potato chip
penetrate
agricultural produce
incredibly
ribbon
reproduction
pale blue
pale by comparison
pale yellow
turn pale
prosperity
allied
microwave oven
convenience
wildlife conservation
wildlife park
ending
never-ending
inability
soak
relaxed
neatly
vacuum
indirect
satisfactory
screening
cap rock
metal cap
service cap
endangered
capitalist
couch
weed
stack
evidently
Leicester
deed
erect
gardener
aide
transcript
ego
liable
legislature
medication
language barrier
trade barrier
revision
shipment
spoil
artificial light
an artificial smile
Walter
Barry
algorithm
starter
shell company
shell out
star shell
prosecute
Shakespeare
walker
calcium
relieved
harris
precision
junior college
junior high school
junior middle school
dig in
dig into
dig out
dig up
acid radical
free radical
stupid person
definite
specially
from hence
appetite
moore
maturity
murderer
discretion
varying
interim
activate
cargo
gut
forthcoming
nowadays
death toll
toll
faithful
revival
Evans
wall street journal
retrieve
both principal and interest
principal and interest
heal
tree of heaven
sweep away
sweep up
memorize
purse
Ross
deprive
gifted
quota
compact
compact disc
bulb
light bulb
inclusion
life belt
safety belt
weight belt
workforce
proposed law
albeit
rising
divert
permanently
decoration
frighten
economically
party platform
platform balance
developing country
abolish
public exposure
treasury
guarantee slip
joint guarantee
personal guarantee
revenge
Christian
reliability
Prince Edward Island
strive
trade deficit
angle iron
phase angle
plane angle
solid angle
duke
organizational
entail
sponsor an event
high efficiency
hatred
dual
pant
fragile
scarcely
chorus
commentary
preservation
greenhouse effect
greenhouse gas
straighten
Alex
behavioral
clinical depression
crowded
fringe
population statistics
nominate
underground
monk
dependence
diagram
knit
fling
designate
solicitor
adaptation
Korea
facilitate communication
emphasise the need for
comprehensive report
comprehensive survey
caroline
dispose
cult
linear
Marx
courtesy
a realistic goal
alley
worse
entrance examination
entrance hall
main entrance
sincere
eliot
good fortune
soldier of fortune
Olympics
pistol
auditor
geographical
customer loyalty
a loyalty card
misery
heir
British
paperwork
consistency
unconscious
ninth
price tag
tag
cruise
cruise missile
mist
fill in a questionnaire
corpse
advanced guard
grim
precedent
denial
genuinely
creativity
at stake
stake out
assertion
dam
comparative
submit for approval
submit to
municipal
viable
foolish
evoke
Constitutional Court
constitutional government
boxing
revise
traveler
confession
wit
offend
first instance
in the first instance
sociology
scare
interference
miserable
blink
shove
competent
frame frequency
frequency band
frequency distribution
frequency range
fundamental frequency
high frequency
power frequency
radio frequency
very high frequency
erosion
eighteenth
masterpiece
damn
in disorder
mental disorder
sleep disorder
speech disorder
secondary education
secondary industry
secondary infection
stove
supportive
hunt for
morris
icon
weep
heat sink
kitchen sink
sink in
sink into
air pipe
pipe dream
service pipe
steel pipe
waste pipe
water pipe
coffee maker
decision maker
express lane
fast lane
slow lane
traffic lane
registered
invariably
rapid growth
Bloody Mary
Thames
ministry of finance
Ministry of Health
ministry of justice
Ministry of Transport
amateur
on the internet
dense
lightning
clarity
luxury
pray for
aspect ratio
recovery ratio
sheriff
salvation
socialism
insider
clip
opposed to
tribal
hormone
subsidiary
critique
spectacle
trim
descent
increase productivity
adolescent
gasp
spy
debris
strategic decision
strategic nuclear force
ozone
ozone layer
nonprofit
garment
federation
physical therapy
reign
respective
commander in chief
computing
snap out of it
snap up
outlook
ecosystem
missionary
embark
emergence
continuity
public servant
servant girl
don
act in concert with
concert hall
atomic
a valid reason
broken down
broken line
pledge
taxation
propaganda
evolutionary
unaware
a man of integrity
academic integrity
puzzle
thrive
refugee camp
rehabilitation
soften
worthwhile
transit
embarrassing
static
triangle
inmate
warranty
thereafter
mandatory
roy
psychiatric
bank draft
draft animal
draft beer
draft resolution
first draft
grind
capital of India
East India Company
creditor
keyboard
tolerance
herd
deliberate
newcomer
remote cause
contempt
unclear
terrific
malcolm
configuration
recorder
tape recorder
video recorder
diesel
bathroom tissue
soft tissue
bell glass
bell tower
electric bell
split phase
split up
entertainment center
superintendent
integral
theirs
shopping bag
shopping center
betray
intake
brow
a strong accent
referendum
selective
surplus
lengthy
brutal
midst
successive
feel lonely
Jenny
dependent on
dependent variable
bass
whilst
at home and abroad
arch
pursue happiness
diabetes
directory
exhausted
prevalent
clergy
Morgan
stall
usage
diplomat
play the violin
literacy
citizenship
Jesus Christ
varied
whereby
genre
wheelchair
wage ceiling
awesome
reunion dinner
desktop
haunt
Vietnam
smart card
smart guy
roar
ignorance
Cardiff
three times
jam
poke
Pakistan
Persian
valve
differ from
rehearsal
calf
dome
unpleasant
earnings rate
DC
gown
horizontal
spark
predominantly
spatial
keeper
mansion
absolute address
absolute majority
absolute number
absolute temperature
absolute value
stunning
innocence
snatch
take out the rubbish
temper
chill
trading company
trading floor
trading port
enact
overwhelm
hold tight
sit tight
thorough
frightening
repetition
hover
export goods
cash register
household register
land register
risky
hammer
stairs
scope of authority
a year-end bonus
multiply
fond
exert
weigh down
loudly
indifferent
resentment
viewpoint
District Attorney
power of attorney
scrap
kidney
contaminate
premier
beautifully
teaspoon
stimulate the economy
stimulate interest
ton
invoke
molecular
molecular biology
nuclear reactor
reactor
technician
poison
devastating
shirt tail
tail light
turn tail
conceive of
assistant manager
air traffic controller
controller
ink
technological innovation
inject
maid
methodology
dumb
skip
in praise of
graduate school
graduate student
interactive
passionate
corps
surroundings
mathematical
prize winner
brochure
educator
visit a website
census
Brief Encounter
decisive
go climbing
misleading
archive
halfway
play chess
Chinese chess
baggage
magistrate
Greece
chunk
stride
clear proof
glow
protect privacy
civil liability
joint liability
kung fu
vocal
Egyptian
credit transaction
button up
push button
cue
folder
Iranian
articulate
fertility
stab
disrupt
daylight
currency exchange
currency system
currency unit
paper currency
microphone
pint
surveillance
an obstacle to
comic
comic book
tablespoon
width
choke
pardon
banner
takeover
tire
blind date
blind person
blind spot
circular
cold storage
internal storage
storage device
fountain
geoffrey
underneath
pickup
analogy
without permission
warrant
house mortgage
mortgage loan
mid
infect
bug
deputy mayor
endorse a product
loom
motif
a profound effect
win a scholarship
reservoir
complete edition
new edition
sniff
individually
rim
mammal
dressing gown
dressing room
dressing table
ecological
faculty of memory
grocery
Barbara
lost and found
owner of lost property
on merit
coincidence
adequately
trailer
flush
confuse A with B
discard
ticket inspector
lace
surge
lone
consumption tax
fuel consumption
volcano
emotionally
hitler
incur
persist in
adverse
technically
general headquarters
military headquarters
police headquarters
vacancy
shiver
Sweden
warfare
recording machine
recording tape
sound recording
video recording
dairy
Lancashire
authentic
axis
Bruce
conceptual
Chinese scholar tree
orientation week
jump for joy
rotation
bar chart
eye chart
flow chart
line chart
star chart
arouse
mother tongue
slip of the tongue
economic recession
hallway
financially
listing
globe
clark
poorly
tilt
live on campus
campus life
obscure
shatter
witch
examiner
capital of Spain
glorious
St Andrew
nun
terminology
fishing vessel
pressure vessel
stool
boiled egg
spur
portable
huh
rightly
ref
bench press
warm the bench
Hughes
house rent
land rent
rent income
rent out
hurricane
Brazil
scrape
nationally
tourist destination
differentiate
altar
pop art
pop group
pop up
negative pole
north pole
positive pole
shoulder pole
South Pole
telephone pole
wooden pole
dynamics
liz
destiny
reasoning
pork
tumble
fertilizer
dirty bomb
dirty money
dirty old man
play dirty
coupon
Benjamin
toy with
nationalism
manipulation
vacuum cleaner
pal
pen pal
landmark
Cleveland
optional
comfort food
comfort woman
shiny
USSR
harriet
inherit a fortune
Gorbachev
bankrupt
tease
insure
commit suicide
suicide note
feast
unacceptable
aloud
magazine publisher
printed
FAX
copyright
conform
plug
come loose
let loose
loose change
UX
defy
formidable
raw coal
raw hide
raw material
raw meat
raw water
mighty
mainland
Protestant
exploitation
intermediate
a defence mechanism
recreation
high pitch
low pitch
pitch black
sales pitch
absurd
elected
courtyard
sip
admission fee
admission rate
staff turnover
intersection
a piece of luggage
Latin America
latin square
New Latin
take possession of
forge
nicely
bundle
Harry
jerk
solidarity
drop litter
cocktail
burial
for the sake of
bleed
dislike
wipe away
wipe off
wipe out
whatsoever
fury
physical quantity
quantity of light
unknown quantity
amend
magical
optical
waiting list
waiting room
eternal
referral
digital camera
digital clock
digital network
digital signal
digital television
personal digital assistant
submission
citation
encompass
probable
chief operating officer
network operating system
operating report
operating speed
operating table
biblical
efficiently
rebellion
accord
healing
pea
fulfil a promise
radar
learning disability
souvenir
shuttle
space shuttle
throne
Holland
power strip
strip of
strip off
strip out
closed
go steady
steady flow
steady state
lily
confer
insufficient
erupt
troubled
cylinder
loser
detector
layout
a merger with
linen
an urgent message
in urgent need of
dominance
misunderstand
demographic
carry out an audit
predictable
smoothly
flag down
red flag
signal flag
white flag
deficiency
implicit
fundamentally
annual expenditure
lieutenant
reside
resort to
the last resort
caller
inflict
administrative area
administrative authority
administrative committee
administrative district
administrative division
administrative law
administrative unit
cooperative
corresponding
pact
unfold
Catherine
back and forth
draw forth
hold forth
move back and forth
pour forth
put forth
set forth
noisy
jiaozi
surgical
flourish
pregnant woman
territorial
footstep
mistress
dominant gene
shelf life
cupboard
side occupation
LE
membrane
of long standing
standing army
standing committee
standing wave
exclaim
notify
yacht
consecutive
wow
tumor
trace back to
trace element
machine operator
radio operator
printing
vigorous
par
conservation law
conservation of energy
soil conservation
plane curve
State funeral
introduce oneself
sleeping bag
exemption
chemical formula
world intellectual property organization
bath towel
theological
Saint
contributor
unwilling
instrumental
librarian
Robinson
renewal
villa
Mexico
epidemic
oversee
chemical composition
literary composition
musical composition
physical composition
get rid of
cafe
dusty
maximum amount
maximum speed
maximum value
sporting
coral
robe
satellite TV
harassment
Asian development bank
kid leather
leather belt
documentation
act accordingly
terrain
optimism
journalism
fence in
fence rail
sit on the fence
sadness
tennis ball
tennis match
applicable
glare
sausage
diminish in value
illuminate
broadcasting
hopeful
unusually
mug
flock
be explicit about
commons
offset
streak
litigation
scar
bead
a colour printer
stubborn
bearing
obsession
beloved
ranger
Donald
earnings yield
change gear
first gear
fishing gear
gear drive
gear ratio
gear shift
gear tooth
high gear
low gear
shift gear
top gear
shark
minimize
Soviet Russia
religious ceremony
stand on ceremony
wedding ceremony
film festival
religious festival
toast
pesticide
legendary
testing ground
Hollywood
hockey
ice hockey
rattle
Jonathan
carbohydrate
black bean
broad bean
green bean
red bean
snap bean
string bean
editorial
correlate
correction
dismissal
pull the trigger
trigger an alarm
dash
kenneth
accessible to
grandparent
classical music
heading
Nazi
Charlotte
bump
adjacent
Crown Court
crown of the head
Crown Prince
continental
aha
in confusion
Johnny
fairy
Campbell
aluminum
mound
karen
nutrient
lodge
specialize
amusement
sign a lease
Freud
compatible
curtain wall
Iron Curtain
a lifelong friendship
an ambitious plan
AC
Creator
meadow
psychiatrist
theory of evolution
Kuwait
HIV
mat
lifespan
amazed
pH
Corbett
privileged
cash cow
milk cow
sea cow
hull
pillar
air crash
car crash
crash course
plane crash
desperate criminal
swiftly
baker
get nowhere
respectable
pasture
written account
written agreement
written evidence
written language
written off
written permission
written report
written statement
memorable
tenure
judgement
uneasy
inheritance
lecture on
public lecture
pasta
a bar of soap
conductor
trauma
denounce
robbery
rental
collision
vegetation
picnic
exposure to sunlight
sunshine
reconcile
emergency exit
trench
upgrade
frustrate
sickness
in a dilemma
a moral dilemma
garden plot
plot of land
Swedish
biological agent
biological clock
biological weapon
railway line
give feedback
customer feedback
variance
carbon black
carbon chain
carbon copy
carbon paper
homeland
wildly
cereal
electric guitar
guitar player
spontaneous
confidential
equilibrium
cheerful
alpha
lick
enzyme
trout
batch
eraser
mob
rubbish bin
recycling bin
promptly
bulletin
mutual assistance
mutual benefit
export ban
nitrogen
related company
related to
snack
torch
theorist
fireplace
sprinkle
vicious
capital reserve
reserve currency
reserve fund
reserve requirement
special reserve
lender
feel isolated
be isolated from
explosive
notorious
motor nerve
nerve agent
nerve cell
nerve gas
antibiotic
destructive
flick
penny
suitcase
criminal gang
gang fight
gang leader
gang up
gang up on
gang up with
apparatus
animal kingdom
United Kingdom
rub against
wind tunnel
antique
graphic
tract
offspring
tense
ironic
torture
borough
fusion
fishery
auto
acquaintance
villager
antibody
pipeline
harmful
input device
input method
fast asleep
fascinate
tap dance
tap into
tap water
water tap
hazardous
sometime
Switzerland
vine
tablet
summit conference
summit meeting
indoor
prop
Roman
major punishment
reconciliation
unanimous
endure pain
dwelling
gender equality
rotate
fatigue
dialect
handicap
ball mill
mill about
steel mill
water mill
commute
peer at
peer group
peer review
genuine article
developmental
prestige
disk drive
disk sector
hard disk
Department of Agriculture
freezing
tomb
velvet
indulge
photographic
ham
livestock
paradise
empire state building
urgency
restrain
posture
aboard
ambiguity
quantum
joint venture
wary
be delighted to do
humble
imagery
disastrous
desired
detection
parcel
anchor
feminine
fashionable
handy
manifest
abundance
delegate a task
resent
reward and punishment
in the shade
migrant
staircase
gym
freshly
Daniel
public ownership
right of ownership
relaxation
intensify
hip bone
hip joint
norwich
salesman
bid for
bid up
Norway
entertaining
Brussels
countless
curse
moisture
giant star
red giant
paradigm
lose consciousness
stream of consciousness
bark
disruption
unfamiliar
evenly
furnish
wander about
skeleton
strangely
complement
seasonal
sanctuary
killer application
compassion
Chelsea
velocity
strap
regulator
vaguely
circus
eve
idiot
Brighton
apple sauce
hot sauce
authorize
fancy dress
Milton
coordinate
ideally
stain
AIDS virus
pile driver
pile up
sheet pile
Hamilton
miniature
naive
anderson
sibling
evolve from
major premise
jewel
Dennis
Hungary
astonishing
duncan
flesh and blood
in the flesh
node
gauge
newton
Saudi
coordinator
manipulate public opinion
Jordan
bacon
admiration
nationwide
Vietnamese
flip
haven
reluctance
Roberts
chemical equation
difference equation
wave equation
arc
alteration
jet lag
Emma
top margin
squeeze in
squeeze into
squeeze out
squeeze through
plain clothes
bureaucratic
sticky
louise
Julia
aftermath
stereotype
distort
Mick
simplicity
anticipation
appropriately
NATO
novelist
span
intervene in
deep freeze
freeze frame
freeze over
freeze to death
outrage
hail
prone
bean counter
run counter to
a user interface
Ca
swift
tenth
Kinnock
compensation payment
gardening
heap
sneak
bath oil
blood bath
foot bath
deter
nuclear explosion
junk
southeast
on the blackboard
reluctantly
overtime
woman of easy virtue
colorful
wallet
beneficiary
rag
thou
indirectly
acceptance rate
present for acceptance
wise after the event
wise man
ample
at ease
ease up
ill at ease
with ease
descendant
formulation
timetable
feel awkward
an awkward question
mummy
folk singer
flee in disorder
compartment
signify
realization
potent
regression
allocate time to
linger
tidy up
pottery
be optimistic about
patch together
excite
memoir
astronomer
library module
module board
service module
arbitrary
generator
cotton ball
cotton mill
cotton on
fade away
fade in
fade out
satisfying
melody
butt
manifestation
excellence
interpreter
disappointing
consult with
dim
eventual
hood
transparent
nuclear spin
nucleus
arctic
Belgium
madame
lawsuit
problematic
public announcement
decorative
refrigerator
believer
globalization
sandy
fabulous
communism
crust
commence
slavery
disguise
red carpet
circuit court
digital circuit
electric circuit
memory circuit
open circuit
short circuit
glacier
sour
cane
crab
insurer
detention
nephew
saddle
a mobile device
comfortably
juvenile
newsletter
accountable
financing
prototype
wicked
continuously
militia
addiction
underestimate
junction
autonomous
solitary
fixed amount
fixed income
fixed point
fixed price
fixed term
petty
governing
self-governing
grouping
promoter
siege
plantation
postcard
minus
sore
transport infrastructure
stitch
fairness
educated
cigar
provided that
attendant
logo
infinite
a mature student
gossip
virgin
verb
bite the dust
love bite
shave
bowel
online marketing
an online survey
an online questionnaire
adhere
fine grain
food grain
grain alcohol
grain mill
grain size
grain tax
wild grain
overhead
Stanley
ponder
unveil
Kennedy
call an ambulance
injustice
closet
puzzled
prolonged
royalty
ass
yep
presently
sew
embryo
tug
expel
inhabit
Norfolk
kilometre
extend a deadline
meet a deadline
miss a deadline
bell pepper
hot pepper
lime
collective farm
pier
slump
bus fare
davis
finely
Churchill
cushion
repay
privatization
chord
crouch
doubtful
pig iron
pig out
vow
simulation
Norman
hand organ
organ stop
pipe organ
sense organ
utter
nationalist
substantive
precaution
madness
prejudice against
cone
radically
Spencer
agony
tomato juice
tomato sauce
morale
booth
demon
alternatively
rainbow
enjoyment
embed
gray area
gray matter
gray water
cottage cheese
cottage industry
legitimacy
con
oblige
slash
dreadful
sixth sense
genetic code
genetic disorder
genetic information
genetic relationship
organic law
organic matter
constructive
landowner
honesty
microwave
bracket
identification card
identification number
running dog
running mode
running state
running water
secretly
Thompson
undo
helpless
dizzy
dwarf
betty
military uniform
hunting dog
hunting knife
specialized
backup
feel embarrassed
fearful
assassination
trio
elaborate on
residential area
residential district
proudly
lethal
dedicated
verify
reef
restructuring
alison
VAT
Aberdeen
bed pan
fire pan
slender
North Slope
slope up
cellular
reliance
endorsement
burst forth
burst in
burst open
burst out
synthesis
wardrobe
transmit a signal
transmit data
startle
blonde
vacant
dare to
dare to do
imminent
pathway
marital
Netherlands
slave owner
private prosecution
roller
cassette
extensively
rocky
escort
julie
block and tackle
mattress
Yugoslavia
ivory
appliance
bacterium
utilize
default
rugby
cattle pen
light pen
pen name
pen point
put pen to paper
drip
badge
pyramid
network administrator
applause
gaze at
applaud
reproductive
public utility
sport utility vehicle
utility knife
transplant
blond
outstanding account
assault and battery
sediment
deviation
thoughtful
perch
preside
residue
bleak
imprisonment
Viking
wartime
be notable for
gorgeous
experimental psychology
experimental station
archaeological
fixture
liaison
overview
shrine
retention
unsuccessful
allergy
spice
bald
packaging
boat deck
deck chair
flight deck
overturn
understandable
realism
american dollar
silver dollar
hurdle
lay bare
menu bar
steering
premature
hillside
shrub
strict discipline
strict law
consolidate
disposition
float about
float up
shrimp
settler
by mutual consent
mutual consent
tick
purchaser
drainage
constrain
prevalence
Beijing roast duck
preceding
Super Bowl
central processing unit
image processing
natural language processing
processing plant
signal processing
word processing
brush aside
brush away
brush off
brush past
brush up
compensate for
underlie
tricky
detective work
police detective
cement
cube
angrily
robust
hardship
cotton rope
rope in
backward
foam
cowboy
olive
deploy
hurry on
hurry to
hip-hop
hop
corrupt
oil palm
palm family
palm off
palm oil
Palm Sunday
palm tree
logic bomb
fighting spirit
poise
make an excuse
air defense
biological defense
Defense Department
Defense Secretary
missile defense system
national defense
unwanted
splash
organized
crack down
crack down on
alarm bell
false alarm
fire alarm
raise the alarm
disperse
sunset
in reverse
reverse direction
reverse fault
reverse flow
reverse gear
reverse order
reverse reaction
brigade
communal
stripe
neglect to lock the door
disciplinary
marsh
coal pit
fire pit
pit of the stomach
stone pit
an outgoing person
ditch
vigorously
groan
discriminate
GDP
symphony
law enforcement
crisp
unexpectedly
marine biology
perfection
voucher
structural formula
naked eye
diplomacy
imaginary
coefficient
bank deposit
cash deposit
demand deposit
deposit money
fixed deposit
safe deposit box
security deposit
time deposit
Cuban
chase after
chase away
inferior
clan
be beneficial to
ulcer
imaginative
asylum
intriguing
cynical
oath
devotion
sorrow
stuck
cornwall
squadron
discomfort
upwards
departure date
departure gate
bout
gratitude
intimacy
whistle
tenant farmer
environmentalist
heat stroke
stroke play
preacher
bud
vegetarian
night terror
white terror
clarify a point
outset
insult
reformer
rain or shine
prey on
enlist
synthetic
pony
spend time doing
practise doing
suggest doing
finish doing
stop doing
start doing
keep doing
remember doing
forget doing
without doing
affirm
prohibition
dangle
subscription
regiment
lure
submarine
peanut
domination
pest
accessory
testament
bitterly
underline
brown rice
rice paper
military capability
terminal building
verge
black sheep
disappearance
merchant ship
shocking
politically correct
general practitioner
incidentally
grand piano
flu
thrill
casually
repair shop
repair workshop
memo
unpredictable
oddly
slab
blow off steam
steam engine
proximity
broaden
flaw
contention
shore up
chap
brightly
outrageous
tread
prose
messenger
ranking
Devon
ripe
physicist
detain
outer ear
outer ring
outer surface
air dose
average dose
entitlement
extinct
loosen
onset
quality inspection
automobile
pudding
shop clerk
favorable
appendix
tractor
vintage
renewable
file format
frame format
in the moonlight
pessimistic
Denmark
toss about
Serbian
calmly
empirical research
empirical evidence
massacre
procession
grandson
plausible
decree
vase
reception desk
reception room
Austria
chemist
cellar
prestigious
ghost story
ghost town
give up the ghost
Holy Ghost
Samuel
icy
deepen
nuisance
Oscar
distortion
raw recruit
roommate
sway
rite
perfume
grove
compelling
somerset
ask for a receipt
acknowledge receipt of
uncommon
wedding anniversary
lecturer
causal
sermon
fine particle
high energy particle
particle board
clear up the mess
mess around
mess hall
mess up
mess with
in contradiction to
swallow up
swallow whole
insistence
delightful
salon
uphold
anthropologist
prevail over
justice will prevail
frustrating
grace
multimedia
allegiance
scarce
runway
expire
ensemble
delete
Vienna
align
recount
marketplace
rivalry
reuse
vulnerability
aviation
neighboring
bilateral
rigorous
pence
upward
reverend
biologist
charitable
be inherent in
withhold
unchanged
dub
go hungry
have a chat
render an account
urine
tub
hay
bus shelter
seek shelter
shelter from
take shelter
toddler
harvey
a cure for
imitate
fiercely
suspend trading
governmental
sewage
binding
quarry
displace
disabled person
disabled soldier
gum
joyce
electorate
mankind
heroic
dietary
artillery
spotlight
Maxwell
account holder
gas holder
policy holder
record holder
nurture
a hunger for
wireless
ramp
socket
craig
curb
Preston
Pete
smoker
set sail
enormously
Guinness
be determined to do
Wimbledon
weary
barnes
Edwards
shower cap
shower curtain
shower room
carrier wave
sponsorship
communist party
international communist movement
artery
humanitarian
ALI
chimney
decay
kim
poetic
foremost
fascination
event horizon
garbage
routinely
archbishop
shopper
sand trap
tourist trap
school assignment
additionally
willie
enlarge
asthma
lisa
bargain with
Lake Superior
superior quality
superior to
demise
managerial
telecommunication
rigid control
actual sin
original sin
beauty contest
pastor
unexpected accident
Sophie
deteriorate
quantitative
jointly
discrepancy
freshman
Sara
unlimited
accounting department
accounting system
remnant
proliferation
Gabriel
bandage
telephone receiver
resistant
privatisation
kin
hen
swap
goddess
interestingly
isabel
audio
pet name
pigeon
electrical energy
electrical engineering
electrical network
electrical power
electrical work
jet aircraft
jet engine
take courage
rationale
therapeutic
foresee
judicial authority
judicial independence
judicial officer
variant
fighter aircraft
fighter plane
street fighter
obsessed
domain name
corn cake
dining car
dining hall
leaflet
statistically
unlock
dedication
trivial
sideways
comrade
golfer
blur
monastery
polar
dependency
gambling
vocational
dismantle
susceptible
motive power
enthusiast
neighbourhood
plasma
analytical
forgive and forget
Please forgive me
jersey
beg to differ
crystal ball
crystal structure
crystal sugar
crystal system
ice crystal
rock crystal
shotgun
tram
revised
prohibit someone from smoking
resemblance
incomplete
profoundly
fracture
scout
nominee
empower
on vacation
certificate of appointment
certificate of deposit
certificate of origin
marriage certificate
share certificate
serum
homosexual
curator
private investigator
drape
grill
secrecy
caravan
upright
accumulation
diagnostic
fake
skeptical
incapable
chemical compound
compound eye
compound interest
compound leaf
compound word
organic compound
beach volleyball
housewife
accompanying
oppression
great-grandfather
immunity
stereo
book lung
lung cancer
internationally
unstable
click on a link
Nick
bladder
critically
giggle
devastate
the Pacific Ocean
leap over
leap year
wealthy person
monarch
vibration
emit
bleeding
lurk
regardless of
mediate
baseline
raw silk
Silk Road
silk screen
sensor
second mate
soul mate
puppy
baby boom
morally
nutrition
accumulate experience
accumulate wealth
muddy
conquest
a good harvest
Agent Orange
bitter orange
blood orange
orange tree
orange yellow
sweet orange
wreck
plaster
cancel out
turmoil
eye mask
face mask
facial
terrorist attack
terrorist organization
progression
class interval
confidence interval
interval training
open interval
time interval
folly
moan
absorption
a substitute for sugar
a substitute teacher
postal
visually
retail department
retail merchant
retail sales
retail store
resident physician
terrify
compost
valuation
stark
anthropology
clearance
hemisphere
gig
congratulate
racist
burn the midnight oil
meditation
steward
pragmatic
Danish
culminate
knife blade
shoulder blade
consortium
renowned
descriptive
central reservation
without reservation
illegal immigrant
air-conditioning
conditioning
superiority
comparatively
modem
hospitality
nail down
wisdom tooth
politely
violently
hopeless
usher
rover
exclusive agency
exclusive control
exclusive economic zone
angler
prosperous
drift about
drift along
drift apart
drift away
drift into
drift net
multiple pregnancy
pregnancy test
gothic
mud brick
throw mud at
no longer
nuclear physics
particle physics
collaborate
Mercury
compulsory
soda
maternal
northwest
Latino
ignorant
distinctly
plague
unbelievable
tactical
conquer
Virginia
workstation
pastry
upset stomach
plight
a balanced diet
lyrics
liquor
slate
tuition
Harold
hurl
incorrect
go to jail
jail cell
closed circuit
closed domain
closed game
closed interval
closed set
accused
interviewer
monthly magazine
Monthly Meeting
monthly payment
monthly salary
moist
Herbert
code segment
rose
salad oil
altitude
tobacco pipe
tobacco plant
du
automatic control
curiously
elicit
bait
unreasonable
nickname
imitation
migrate
turner
severity
warden
definitive
seventeenth
refine
restless
thermal
shampoo
invitation card
invitation letter
on invitation
geological
accidental
erode
exceptionally
peripheral
club sandwich
double Dutch
Lancaster
workload
cute
lever
equity participation
equity ratio
return on equity
pastoral
bite the bullet
bullet hole
bullet train
coin bank
gold coin
milestone
masculine
query
apprentice
trainee
nervously
Bradford
research institute
optimal
organizer
hollow
electric blanket
millionaire
dubious
advisor
hampshire
advent
crest
spokeswoman
landing account
landing craft
landing stage
soft landing
narrator
diversion
chuckle
soup bowl
soup kitchen
soup plate
loosely
vinegar
wild duck
Watson
ammunition
Alfred
stimulation
pluck
Ralph
solar cell
solar day
solar panel
solar system
solar wind
solar year
Marxist
green onion
recreational
covenant
impatient
Trevor
generic
probation
crap
dial
mechanical energy
mechanical engineering
mechanical hand
mechanical system
mechanical wave
bloom
hiss
DES
George Washington
turf
floor lamp
gas lamp
oil lamp
safety lamp
spirit lamp
street lamp
table lamp
orchard
deployment
attain a goal
suffolk
arguably
santa
grin and bear it
cautiously
mosaic
go against the tide
go with the tide
high tide
low tide
red tide
spring tide
swim with the tide
turn the tide
queen
comeback
fluctuation
systematically
elusive
overtake
phillips
bachelor
Southampton
foul
contradictory
comet
polished
cash equivalent
dose equivalent
equivalent to
unified
flexible tube
baking
blue and white porcelain
thunder
contamination
diploma
immigration office
roam
Canterbury
disbelief
crumble
bourgeois
restrictive
eagerly
apt
graze
radioactive
Coventry
password
dorothy
dispense
questionable
eldest
harmless
wedge
withstand
occupant
linda
contender
summary report
plead guilty
plead not guilty
magnet
distraction
legislative assembly
legislative council
shooting range
shooting star
trouble shooting
International Olympic Committee
affordable
shudder
impairment
mama
advocacy
quit school
responsive
Murray
christie
foliage
bail
loaf
evacuate
battered
muscular
granite
Eddie
novice
from head to toe
toe box
be cautious about
intelligent design
Steven
blouse
oral communication
oral examination
oral stage
kindness
plastic surgeon
prophet
demolish
conversely
polymer
chemical fiber
glass fiber
Mozart
muscle fiber
natural fiber
noticeable
plaque
magic trick
clap
the Lantern Festival
attacker
coincide with
rotten
woodland
abnormal
gloom
canteen
continuation
High Commissioner
fort
instability
final ruling
ruling class
ruling party
geoff
religious doctrine
Eleanor
climber
deduction
intensely
cooking oil
enjoyable
jealousy
stagger
administer justice
resist temptation
environmentally
serial
mutation
oneself
Romania
basil
Czech
gould
vet
payroll
cruelty
excursion
juliet
defensive structure
dwell
urban legend
um
legal sanction
composite
curved
southwest
chalk
mole
Shelley
banking business
banking institution
merchant banking
give publicity to
loneliness
imprison
boulder
Lothian
Englishman
hint at
Lamont
mustard
Maastricht
squash
bay
constance
unload
French bean
French kiss
French person
French press
French Revolution
French window
take French leave
Yeltsin
camel
carrie
bodily
homosexuality
booklet
subscribe
Robyn
recite
dough
Big Ben
pathetic
tangible
accustomed
erase
customary
commonwealth
call the tune
fine tune
in tune
in tune with
farmhouse
credit bureau
Federal Bureau of Investigation
health bureau
tax bureau
weather bureau
extinction
capital of Turkey
turkey shoot
pending
atmospheric
capital of Iraq
bureaucrat
change residence
residence certificate
residence permit
take up residence
gun barrel
postwar
meaningless
inconsistent
striker
random access
random access memory
random number
random test
the greenhouse effect
unrest
hardware store
twist and turn
twist around
twist off
bring shame on
at odds
at odds with
coordination
a successful entrepreneur
presume to give advice
feminism
residual
cloak
aerial
higher education
painfully
makeup
container ship
pen container
freeman
shuffle
thickness
narrowly
guilt by association
coarse
lap dance
lap up
excavation
a common occurrence
temporal
indicator light
as easy as pie
meat pie
pie chart
zebra crossing
hesitation
ineffective
drastic
deprivation
baby powder
face powder
fine powder
milk powder
powder room
tooth powder
monarchy
archaeologist
semantic
shining
broad spectrum
frequency spectrum
rap
maths teacher
claw
convoy
pirate
cram
cluster bomb
flower cluster
star cluster
colon
jockey
wax
demonstrator
catastrophe
flash back
flash in the pan
flash memory
flash past
flash point
artificial eye
artificial language
artificial satellite
cape
repression
affiliation
sufferer
fictional
take inventory
lucrative
luckily
compass
diplomatic mission
scholarly
armchair
starve
baron
invoice
extraordinarily
dart
exemplify
canopy
setback
gross domestic product
gross income
gross national product
gross product
gross profit
gross weight
odor
lifelong
smack
indictment
apologise
puppet
theatrical
unidentified
public toilet
toilet bowl
toilet paper
toilet seat
specified
farewell
exacerbate
flatten
scot
dental
discount rate
do evil
evil spirit
return good for evil
complementary
uneven
pharmaceutical
brain drain
drain away
fasten
token
preclude
dusk
acceleration
complicate
famine
attic
perimeter
negligence
merry
preoccupation
sturdy
background radiation
black body radiation
nuclear radiation
radiation dose
radiation field
radiation intensity
radiation protection
radiation source
fungus
goodwill
contingency
shepherd
median
appalling
equate
handkerchief
sober
incoming
baby panda
giant panda
niche
Ted
reversal
affinity
thinker
Cheshire
offshore
fellowship
contraction
awaken
dune
inland
legislator
protester
crusade
inclination
reconstruct
the ultimate in luxury
buffer
frantic
fertile
limestone
efficacy
injunction
ascertain
sailing
syllable
sovereign
underwear
desperation
underway
Portugal
greed
Caribbean
timing clock
volatile
harden
amusing
blaze
be opposed to
Socialist Party
lesion
readiness
militant
spicy
Turk
sociologist
voltage
reopen
proceedings
honor
reminiscent
prior to
void
backdrop
receptor
bin
the ozone layer
hastily
deception
scary
parker
an undergraduate degree
advancement
walking stick
spike
impair
terrified
artificial limb
upper limb
bitterness
deceive
para
alleviate
hatch
eruption
tee
elevate
credible
rational expression
rational number
International Monetary Fund
monetary crisis
monetary standard
monetary value
dine
Collins
cold spell
magic spell
veil
amnesty
beetle
scoop
angeles
logical gate
Logical Link Control
logical thinking
Arab
lemon grass
lemon juice
heater
alarming
tentative
conversion device
frequency conversion
mixed infection
mixed marriage
mixed number
by ferry
seam
motorist
conjure
subscriber
PE
avert
maple
qualitative
collector ring
ticket collector
disgusting
mountain lion
sea lion
cockpit
adjourn
tab
as expected
expected value
elimination
Chicago
comprehend
battlefield
bowling
Brazilian
inquire
interruption
be ashamed of
creek
refined
Carl
chronic disease
revolt
angela
disgust
flash flood
flood control
flood in
in flood
Czechoslovakia
reinforcement
liar
drinking glass
drinking vessel
collide
mineral spring
arrogant
unrelated
brace
navigation
ranch
chant
robin
Gilbert
factual
fool around
fool with
play the fool
Joseph Smith
ordeal
downtown
balance beam
beam of light
beam with joy
high beam
light beam
low beam
flicker
uh
irregular
macdonald
rehearse
motorcycle
sob
preferably
stroll
gel
ornament
log in
log off
log on
log out
elevation
Asia Minor
Reynolds
hunt down
accomplishment
handicapped
overseas chinese
cave in
cave man
sixteenth
humiliation
recollection
blunt
utterance
culturally
collaborative
groove
sole of foot
expectancy
accidentally
safeguard
air pump
oil pump
pump up
water pump
principally
overlap
Book of Ruth
niece
intrinsic
reconsider
firearm
method of calculation
yarn
go missing
mortar
stun
dire
enquiry
informed
foil
statistical data
statistical table
ward off
suspected
aerospace
locality
revert
French horn
Horn of Africa
abstract thought
pierce
search and rescue
christine
CEO
pinch
scrub
overwhelmingly
alas
chester
Palestinian National Authority
Renaissance
pave
glossy
memorandum
Marcus
vector
blake
swamp
Tokyo
denote
chick
fuss
suck in
innings
patriotic
scattered
Claire
simplify
Annie
illegally
ED
gem
ashley
commuter
gunman
locker
cannon
novelty
cosmic
Athens
rein
a gas leak
beef cattle
flank
adjective
nylon
brandy
dump truck
speculate about
richards
functional analysis
functional group
functional module
functional unit
reed
tech
canoe
grievance
trent
fireman
mosque
Darwin
microscope
Reagan
autobiography
generosity
den
Katherine
Nicholson
clown
aging
mock
Chapman
conserve
paula
unsure
Hereford
subordinate
plank
benign
jason
five yuan
annoyed
repertoire
capital of Canada
Lebanon
endanger
theater
Fleet Street
mortality rate
adolescence
social inequality
HP
appropriation
amused
spite
implicate
claudia
cabin crew
butler
blanche
yo
disco
pharmacy
chaos theory
addict
locomotive
aquarium
bruise
earl
enrich
lateral
admittedly
intercept
spacious
berry
forestry
completion date
infectious
pure mathematics
dodge
excel
conspicuous
King Arthur
dirt road
accent mark
mutually
idle
feat
commercially
also known as
known as
make known
periodic
traveller
cumulative
triple
mumble
awe
automatic transmission
data transmission
heat transmission
mechanical transmission
transmission belt
transmission distance
transmission equipment
transmission facility
transmission line
transmission medium
transmission mode
transmission power
transmission rate
transmission speed
transmission system
heave
filthy
starting line
daytime
alcoholic
pronunciation
pamphlet
biopsy
comprehension
parasite
Chile
transitional
main processor
processor register
swirl
brain stem
stem cell
stem from
vest
archaeology
confine to
send an attachment
intricate
blind drunk
hinder
kettle
manor
binoculars
associated press
distinctive feature
hose
kidnap
revolve
multinational
depressing
patronage
wee
visibility
indifference
isle
friction
confide
casino
helper
oyster
volcanic
purity
beginner
morning glory
dispatch
loft
filter out
filter paper
sand filter
designated
honey trap
sharpen
glide
sacred fire
sacred writing
theoretically
betrayal
melt away
melt down
bone china
china pink
East China Sea
VP
south china
South China Sea
bypass
traumatic
grower
in bulk
rep
cultivation
aisle seat
disciple
whisk
packed
stifle
doom
startling
drunken
indoors
imperial household
imperial palace
buddy
voluntarily
bully
bonus issue
required course
glamorous
maximize
lottery
batter
reclaim
wetland
battalion
censorship
whichever
daunting
envisage
oriental
gland
consciously
Hungarian
liner
imbalance
Al
vastly
intimidate
massage
wield
abbey
mentality
youthful
chaotic
treasurer
messy
freezer
wrist watch
technological development
nanny
Arnold
arouse controversy
body slam
Grand Slam
shorten
rough diamond
chuck
constable
ache
windsor
comply with
professionally
attainment
focal
openness
enforce the law strictly
empty nest
love nest
nest egg
kindly
seriousness
birth canal
Grand Canal
whisky
mildly
authoritarian
outskirts
inference
reap
enhancement
deterioration
liberate
lebanese
service provider
razor
informant
courtroom
mess tin
relieve pain
irritation
negotiator
tuna
bolster
Chinese red pine
pine nut
pine tree
honeymoon
Thanksgiving
relic
unpopular
peril
backyard
refund
invaluable
in plain English
lunchtime
commanding
tempting
lessen
redundant
spawn
detergent
stump
omission
oak tree
artwork
key signature
time signature
cyclist
administrative remedy
insane
Australian dollar
Australian state
mourn
renew a passport
a valid passport
propel
overwhelming majority
oval
under the jurisdiction of
king salmon
shaw
gateway
impressed
ion
apron
borrower
boxer
parliamentary system
be perceived as
persistence
Julian
tropical disease
tropical fish
tropical rain forest
tropical storm
iron fist
suffice
Peter Pan
anguish
King Kong
Texas
columnist
geographic
redemption
redundancy
hymn
Princess of Wales
buffet
waterfall
hub
glowing
Hong Kong
Hong Kong dollar
JANET
panic attack
certification
unfair competition
vanish into thin air
Harrison
randomly
competitiveness
ragged
enclosure
ace
gerald
forensic
confidentiality
guitarist
orderly
Venice
paperback
impetus
lower jaw
Mills
restructure
charcoal
eccentric
waitress
juror
blossom
nominal
certificate of merit
precious stone
candle flame
candle holder
standard candle
nelson
Sydney
flawed
proportional
soccer ball
soccer player
confuse black and white
confuse right and wrong
Lincoln
grass widow
proprietor
differentiation
bust
Milan
hook shot
hook up
switch hook
prominence
evangelical
animated
temperament
blackpool
oil spill
spill out
hike
collectively
irritate
saga
buzz
arbitration
plainly
northeast
airway
drawback
jumper
procedural
physiological
seizure
coroner
gastric
aspire
petroleum
wavelength
dissatisfaction
Richmond
mitchell
coating
combined fleet
clerical
proper fraction
majesty
bathe
abstraction
hanger
staple
infer
enough and to spare
spare no effort
sticker
abound
recede
sweetheart
punk
siren
Singapore
influential person
clive
flare
tier
ma'am
evaporate
boiler
ADAMS
interrogation
sinister
slippery
Geneva
boredom
succumb
chin rest
donkey
interfere with
radius
assault rifle
Finn
depot
provisional
Orient
cavity
clasp
destination address
final destination
ankle bone
armor
shaky
guardian angel
earnest
necklace
driving force
driving range
driving school
driving test
drunk driving
Kenya
craftsman
Dan
advertiser
edit out
Newcastle disease
adore
reiterate
vault
carpet bombing
suicide bombing
dynamic memory
literal
clone
make a breakthrough
intrusion
farming area
murphy
fishing rod
rod mill
stalk
hitherto
relish
sculptor
department of chemistry
organic chemistry
physical chemistry
intuition
unrealistic
registration fee
registration form
maurice
deliberation
cardboard
speculative
harass
scripture
skinny
rule of thumb
thumb through
Tom Thumb
execution ground
momentarily
Jacques
relentless
lust
spa
population density
relative density
beta
honorary
discern
Berlin wall
overweight
gregory
foe
cuisine
heighten
swimming cap
discontent
Ryan
embargo
deposition
preliminary agreement
preliminary examination
preliminary trial
dangerously
chromosome
ellis
bloc
pervasive
cohort
outraged
periodically
villain
change color
color contrast
color film
color filter
color separation
color TV
local color
lose color
primary color
skin color
solid color
embarrass
Argentina
denis
insulation
metropolitan area network
barbecue
wallace
lush
sensory
urgently
twilight
paste
larva
rig
lettuce
Allan
respiratory
Richardson
sensibility
false testimony
oral testimony
witness testimony
fraser
petrol
victor
acute angle
acute disease
acute pain
insulin
Jerusalem
electoral college
electoral district
machine translation
compression
sheila
fiery
internally
Newman
a private tutor
validate
taxi dancer
simultaneous
golden seal
great seal
official seal
seal off
seal up
bobby
light ray
fin
cooperate with
reappear
Gibson
transcend
leonard
symmetry
dawson
vertical line
vertical section
Arabia
spiral
Keynes
dictatorship
beat the drum
drum kit
drum roll
drum up
replicate
gloomy
Sean
preoccupied
sri
canon
wembley
unseen
stirling
proponent
almond
commemorate
tailor
linkage
obstruction
at leisure
leisure time
inexpensive
hum
barn swallow
Prague
doorstep
exhaustion
programmer
progressively
disregard
Northampton
cavalry
crate
reid
astronomy
derby
glamour
coconut
jug
baldwin
Victoria Island
rugged
forgiveness
convene
comparable to
cookie
shared library
endeavor
Ferguson
BP
frail
lb
devil ray
dust devil
converge
baked
midday
immensely
aggressively
adorn
shortcoming
familiarity
contour
hectare
twisted
dismay
ellen
populate
debtor
ram
hybrid
bold line
Franco
cuff
peninsula
cognitive psychology
profitability
Gaulle
deterrent
alienate
hypothetical
needless
mosquito
Rory
expressive
bungalow
Statue of Liberty
Bosnia
court-martial
martial
crime against humanity
Meredith
correspond to
correspond with
chestnut
at dawn
catalyst
psychic
cultivate the land
melissa
driveway
public prosecutor
downward
anomaly
irrational
nostalgia
antiquity
pedal
hygiene
universally
manpower
degradation
baseball bat
fruit bat
dye
squat
housekeeping
graceful
bum
striped
alternate
bunker
sophomore
authoritative
walnut
inscription
sustainable development
water snake
exam paper
final exam
preliminary exam
stunned
guild
tree trunk
trunk line
receiver sensitivity
be jealous of
squirrel
patiently
menace
Alexander the Great
silicon
geometry
alignment
arrogance
legion
aggregate
indefinitely
flap
Dane
millennium
abolition
affluent
clamp
breadth
hand towel
paper towel
tea towel
enrol
casual offender
first offender
come to grief
halve
calligraphy
parsley
prosper
fortress
relocate
sentimental
thermometer
disparity
faintly
airborne
automation
unleash
chronicle
markedly
thy
hack
substitution
multitude
provocative
ruthless
experienced
bacterial
introductory
tuck in
adversary
capital of New Zealand
New Zealand
let her rip
rip off
rip up
bedside
vice
sow
quality assurance
dissent
a subjective judgement
Red Deer
digest
sewer
elementary education
elementary particle
sparkling
trash
crane
flying fish
sting
solvent
fingertip
differential
carved
beforehand
despise
iris
inhibition
admiral
vicinity
insurance premium
envy
type specimen
lingering
standpoint
wrestle
Broadway
handwriting
growl
impact printer
network printer
hierarchical
butcher
fumble
sleepy
unofficial
comb
declaration form
Declaration of Independence
joint declaration
crumb
jelly
unmarried
crater
exquisite
gallon
huddle
invisible export
martyr
anatomy
Hindu
bias current
theologian
stew
ethnicity
diocese
roadside
persuasion
unemployed person
bounce back
mar
Belgian
overt
a coherent argument
timely
mingle
pilgrimage
stabilize
loading
uranium
flutter
necessitate
carving
memorial Day
bring up the rear
front and rear
in the rear
rear guard
rear view
graduation
dilute
earring
resilience
surveyor
fume
telecommunications
preferable
vitality
apprehension
kinship
clump
Kurdish
plateau
non
non-proliferation
non-smoker
non-stick
non-stop
non-violent
non-white
clench
rinse
slaughter
saturated
purchasing
lash
persuasive
cheers
logistics
ratify
commonplace
bow before
bow tie
bow to
exaggerate the problem
diver
mislead
starving
ashore
cling film
cling to
riot control
riot squad
evacuation
emanate
reckless
Florence
rice flour
orphan
infected
highland
Korean War
north korean
rubble
cycling
instinctively
jog
coil
staffing
catastrophic
doubtless
lease out
runner bean
brink
broadcaster
trolley
arthritis
recess
heroine
imperative
trot
brave it out
porter
scarlet
lobster
the Roman Empire
ledge
copper mine
copper plate
broadcast address
broadcast network
live broadcast
radio broadcast
spear
national treasure
treasure hunt
numerical
payable
reel
sponge
rosemary
blush
voting machine
dot product
hound
coastal defense
unification
perpetual
defer
apartheid
wording
inhibit growth
saucepan
crook
Jeremy
outweigh
cutter
rewrite
means of transportation
public transportation
perpetuate
gin
topple
tanker
surf the internet
watercolor
dazzling
bailey
abrupt
criminal intent
letter of intent
toilet soap
alpine
rope ladder
railroad
terminate a contract
gigantic
hardy
uniquely
poultry
blueprint
maze
skilled worker
raft
climax
vent
forefront
Florida
grumble
go to the dentist
exit poll
lightweight
liver cancer
liver disease
bye
caregiver
calm down
dead calm
speedy
inefficient
terrifying
Amsterdam
capsule
negative feedback
inaccurate
reckon up
symbolic logic
overthrow
outward
liberalism
initial public offering
comedian
insignificant
beware
plum
elephant seal
flora
take the offensive
lava
lavender
quid
hidden agenda
chemical laser
laser printer
prudent
sea breeze
strong breeze
quilt
waist pack
sociological
Raymond
china clay
typewriter
a severe drought
digit
sophistication
endowment
scanner
anticipated
liquid crystal
liquid crystal display
liquid gas
delta
irresponsible
skier
burning at the stake
burning pain
well established
akin
weak pulse
thinly
master sergeant
sergeant first class
sergeant major
staff sergeant
prior probability
Jet Ski
cold sweat
ecstasy
stature
untouched
mystical
is
Georgian
simmer
elective
continual
nudge
Frenchman
credential
railing
inherently
pass the buck
sever
annoy
identity theft
faded
tattoo
Holmes
artificial lighting
electric lighting
natural lighting
darken
maintenance allowance
hamper
burglary
careless
Whitehall
an advertising slogan
saloon
savage
rectangular
DI
exterior
leslie
refrain
airplane
prescribed
Leo
explorer
obedience
dormitory
partisan
greedy
indispensable
comforting
performance appraisal
license plate
reflective
Syrian
versatile
Powell
Wed
consolidation
child labor
day labor
hard labor
in labor
International Labor Organization
labor camp
labor contract
labor cost
labor exchange
labor force
labor insurance
labor market
labor party
labor union
physical labor
reform through labor
slave labor
wig
segregation
sutton
mint
indies
dictator
Divine Right
protective agent
protective cover
protective measure
queue
mesh
vibrant
thoughtfully
brighten
rhetorical
honour
facet
maritime
subside
turbine
adrian
carpenter
curtail
mastery
air rage
all the rage
road rage
veto
creamy
breach of contract
tidal
line of verse
Neville
wonderfully
swan
moth
moss
congratulations
mythology
infantry
intellect
Madrid
upheaval
mains
stylish
dull pain
twelfth
elbow pad
launch pad
mouse pad
pad out
shoulder pad
writing pad
Danny
emulate
Communion
induction
groom
giles
GNP
chiefly
inflammatory
luxurious
animation
nostril
pinpoint
intruder
in custody
take into custody
jack up
Union Jack
palmer
Portsmouth
grease
outdoor stage
department of commerce
international chamber of commerce
anxiously
tighten up
integrated circuit
unpaid
finite
bra
wallpaper
in ancient times
several times
heavyweight
simulate
Robertson
paper doll
palette
Armstrong
pay tribute
shed blood
lipstick
Thailand
immerse
alexandra
eradicate
gravitational
mantle
jackie
consolation
resonance
odour
value added
boycott
parachute
disappoint
favour
augment
deaf person
Palestine
deserted
insecurity
jeep
set off fireworks
specialty
moor
ventilation
beckon
knob
center of gravity
specific gravity
MacMillan
make dumplings
nutritional
Methodist
eyelid
detach
morton
crossroads
courageous
medical ethics
social ethics
Hilary
wordsworth
disadvantaged
pensioner
redeem
petal
hamlet
flake
Thomson
canyon
flute
consulting
Indonesia
horrific
solemn
mobilize
Norwegian
Eva
clove
brisk
Blackburn
blank space
blank vote
coin blank
look blank
impending
incompatible
gathering place
social gathering
clothes pin
pin down
push pin
safety pin
preventive
Jamie
defective
contingent
trumpet
ceramic
surpass
ripple
Syria
bird cage
mare
pilgrim
play badminton
hawk
willingly
agnes
briefcase
powerless
Hussein
irresistible
rhythmic
moderately
coleman
polly
Bronze Age
Ukraine
contentious
frozen food
frozen shoulder
guilty conscience
Doyle
EST
rewarding
pollutant
nathan
replica
improper
Heseltine
myriad
nina
duly
Saddam
slipper
durable
vividly
retrospect
initiation
AMERICAS
thwart
retrospective
shutter
Leith
RNA
hue
patten
furiously
athletics
Li
to summarize
mahogany
Lydia
clumsy
cocoa
dos
garlic press
garlic sauce
miranda
arrow key
bow and arrow
Portuguese
intuitive
prolong
investigative
backpack
mule
construe
annoying
pencil lead
robbie
Stockton
monumental
lag
unfinished
beast of burden
commodity economy
challenger
fibre
quiz
headmaster
stressful
uprising
commend
rename
RISC
dread
repayment
heterosexual
bun
generalization
aura
duration of pregnancy
cubic
abide
worsen
navy blue
Royal Navy
unify
burglar
hasten
inhale
axe
dissolution
congestion
imposition
thump
reassurance
displacement
relinquish
paramount
date stamp
stamp album
stamp collector
stamp pad
tax stamp
political arena
CAT scan
avoidance
pollute
brightness
decidedly
assassin
interface module
user interface
stringent
geometric
termination
muse
shoulder loop
secret ballot
vote by ballot
evade
banish
ominous
peat
amazement
oxide
proprietary
elegance
auction house
auction sale
Dutch auction
put up for auction
muster
puff
sore throat
enrollment
bee colony
busy bee
worker bee
maternity
inconsistency
baby carriage
carriage return
opener
northern expedition
Chinese restaurant syndrome
Down syndrome
sudden infant death syndrome
heart murmur
corpus
last straw
straw hat
straw rope
knowledgeable
damned
mainframe
killer whale
white whale
thankful
slack
floral
equitable
latitude
pitcher
violate an agreement
identifiable
spreadsheet
outburst
drastically
genetically
brass band
brass instrument
brass ring
top brass
papal
ensue
marginal cost
semiconductor
designation
compute
gosh
unravel
regulatory system
translator
aspirin
mend
cartridge
falter
rogue
ignite
seep
ubiquitous
precinct
wrestling
sideline
shopping cart
recurrent
cosmetic
holding company
expanse
chilly
spinal
symbolize
extraction
eternity
starvation
parlor
eyebrow pencil
Marshall
overhear
disruptive
mimic
firstly
linguistic field
unnatural
slum
metallic
manifesto
frenzy
refreshing
Austrian
Address Resolution Protocol
File Transfer Protocol
Simple Network Management Protocol
Transmission Control Protocol
harness
cot
squint
inventor
good luck charm
toothache
bile
churn
smuggle
on behalf of
sidewalk
vengeance
caretaker
admirer
Napoleon
crow
general counsel
dementia
partition
seduce
lizard
devour
relational
intern
diversify
humane
air outlet
retail outlet
water outlet
formality
grenade
thicken
paw
eighth note
cadet
continuous monitoring
monitoring device
remote monitoring
assimilate
demolition
binary
editing
pianist
plunge into
take the plunge
for dessert
ascent
abusive
oppressive
deceased
cricket bat
boiled water
mobile device
conservatism
solitude
pointer
diner
gutter
civilized
anonymity
authenticity
absolute zero
ground zero
zero degree
zero hour
wink
amazingly
big bad wolf
wolf child
appetizer
gala
blood donor
donor level
organ donor
Boston
overly
hepatitis
period of validity
Anglia
faulty
worthless
astonished
escalate
sic
twig
toxic gas
boil out
boil over
stained
notation
bull market
pit bull
access server
file server
print server
warmly
detachment
abnormality
cradle
public hazard
water hazard
mutual affection
lament
tasty
marital status
costume drama
addictive
woo
wool oil
condemnation
exempt
endlessly
skim
airfield
take the lid off
infinitely
amuse
nightclub
obscene
implicitly
promotional
automated
haze
certify
ore
penetration
fatty
hinge
geology
oblivious
twitch
euro
rainforest
America Online
headlight
impede
crave
ta
amenity
gracious
satin
usefulness
ale
barren
lest
commando
Plymouth
cruel punishment
exposure meter
light meter
parking meter
power meter
square meter
water meter
mundane
patent law
patent medicine
Patent Office
patent right
ford
abandonment
sensational
reviewer
wrongly
turnout
magnetic card
magnetic disk
magnetic force
magnetic head
magnetic medium
magnetic moment
magnetic pole
magnetic tape
north magnetic pole
a sole distributor
tan
amidst
motel
undesirable
plea of not guilty
torque
turbulent
military academy
electronics industry
Hispanic
in passing
portal
ensuing
crush down
half fare
whirl
handbag
influx
discreet
radiate
cashier
inflammation
conspiracy theory
burton
in the meantime
peacefully
plump
statewide
cardiac
pneumonia
discredit
crunch
sacrifice hit
fragrance
shovel
enthusiastically
endow
thriller
camping
facade
string orchestra
basement layer
vanilla
superstar
Vincent
ash gray
Ash Wednesday
bone ash
plant ash
war of aggression
persecution
howl
quantify
understandably
noun
milky
attributable
naval battle
naval officer
manual control
manual labor
ice bucket
kick the bucket
gall
Atlantic Ocean
dorset
North Atlantic
North Atlantic Treaty Organization
pointless
outright
irrigation
quarrel
footage
grandchild
beer belly
belly band
belly button
belly dance
belly laugh
parrot
bland
anecdote
shirley
awfully
ascribe
depart from
banquet
homicide
aroma
sleek
premiere
rejoin
capital of Egypt
dissatisfied
tolerant
apply for a visa
optimum
aquatic
sunrise
livelihood
andrews
triumphant
nitrate
breeding ground
breeding season
metro
salisbury
repetitive
pioneering
francisco
unused
linebacker
latent
wreckage
cheque
chaplain
wisely
lavish
infamous
developed area
well developed
pillow talk
misfortune
marked price
brewery
renovation
Gulf States
Gulf War
wade
brilliantly
cheerfully
suspension bridge
motto
in harmony
in harmony with
upbringing
racket
stink
Simpson
packing
statesman
farmland
lorry
frantically
stray
presumption
conveniently
yugoslav
atom bomb
carbon atom
in an instant
instant coffee
oversight
nil
unlawful
soothing
supernatural
ethic
elf
exeter
deity
calendar year
solar calendar
denomination
snapshot
logically
disgrace
catering
lunar
protagonist
workout
Wiltshire
indicative
entrust
rhyme
symbolism
commercial warehouse
data warehouse
founding
herald
scalp
tedious
astronomical
fingerprint
sliding
extravagant
vomit
drown out
Derbyshire
burger
inward
nobility
Pierre
overflow
free jazz
recurrence
marshal
flex
wail
daring
Mediterranean
Karl
flux
tabloid
Dundee
drinker
unsafe
curry
Guinea
stiffen
navigate
pedestrian crossing
metabolism
bracelet
sift
smash up
sly
barge
in distress
precipitate
trickle
jenkins
sympathetic nervous system
inadequacy
willow
armed confrontation
ostensibly
pebble
tow
snort
snail
an ambiguous statement
brittle
mutual supervision
edmund
preview
coastline
notoriously
futile
grunt
astonishment
discrete
Winchester
coal cutting
cutting board
cutting tool
price cutting
ape
Sainsbury
rake
admirable
Jacob
peg
exporter
teamwork
redefine
deduct
intrigue
picturesque
modernity
vineyard
ginger
bluff
permanent virtual circuit
virtual circuit
virtual connection
virtual image
virtual machine
virtual private network
predicament
disapproval
barley
gerry
entrepreneurial
Frederick
genus
housekeeper
synonym
variability
endurance
outnumber
workman
modeling
chop off
chop up
contractual
homage
bestow
conjunction
bennett
Briton
suppression
continuum
wayne
unnoticed
cerebral
Jill
richness
mural
anyhow
drummer
tenor
declare bankruptcy
resurrection
evelyn
generously
sag
override
dismal
disapprove
Indian Ocean
Indian summer
perish
Georgia
maureen
unreliable
empathy
parallel connection
parallel port
angle of dip
dip into
dip net
alec
engender
Baptist
validation
unthinkable
julius
planetary
hysterical
wendy
incumbent
quartet
boast of
jeff
torso
belongings
elevated
dispel
rolling pin
rolling stone
naughty
reaffirm
Nigeria
landfill
OP
determinant
elder brother
inexperienced
deflect
gill
grate
pleasantly
womb
patrol boat
patrol car
compress
interviewee
hastings
cell biology
Fiona
bryan
grandma
strangle
playwright
adulthood
experimentation
go skating
atop
interpersonal
convent
fisher
MA
run a marathon
furnace
greg
Jennifer
regain consciousness
congressman
Barcelona
bubble bath
bubble tower
bubble up
bubble wrap
soap bubble
detached
barrage
receptionist
Boris
scorer
fern
enlightened
soothe
Pakistani
joanna
guise
Last Supper
pamela
toxin
Rex
marvel
Peru
chilling
rift
judiciary
Molly
cider
Hannah
in all likelihood
constellation
rejoice
umpire
wilkinson
nude
doug
wretched
stella
Taiwan
implant
intimately
rot
impart
order of magnitude
bird of prey
elaine
convergence
remotely
intestinal
Martha
refinement
Rosa
disconnect
acquaint
template
riot shield
Crawford
napkin
sprout
ethanol
LP
deregulation
silhouette
humiliate
wesley
broom
overshadow
BT
file allocation table
fixed allocation
in circulation
money in circulation
prophecy
marriage counseling
ROSIE
sterile
Picasso
adventurous
rationality
idol
broth
confidently
roast
mortal
as pleased as Punch
punch in
nicola
seaside
pavilion
plentiful
Sharpe
unanimously
Toby
fluency
kidnapping
engulf
human remains
air terminal
airport terminal
celia
Big Bang
originate from
originate in
subtly
Meg
informative
annoyance
carolyn
knuckle
bicycle pump
Coleridge
duct
acknowledgement
caption
tentacle
muted
Croatia
incompetent
aggravate
hypocrisy
rusty
leverage
Everton
unto
lineage
dexter
conglomerate
Spaniard
ceasefire
subsistence
parenting
hoist
bewildered
lamb chop
travis
hallmark
Minton
zip
fitting room
cat scratch disease
from scratch
scratch line
start from scratch
up to scratch
grapple
Novell
famed
stoop
brain fever
low fever
rabbit fever
spring fever
summer fever
yellow fever
yellow fever virus
conspire
analogous
heavenly
backbone
bidder
blend into
Theda
living fossil
exhaust fan
exhaust gas
exhaust pipe
shortfall
impoverished
coronary
devoid
fifteenth
duo
steroids
holly
cheer up
bulky
weather forecast
quarterback
artifact
infusion
cracker
rev
relay
notwithstanding
Chapel Hill
limp
lapse
proxy
reciprocal
pore
acoustic
cancellation
take the elevator
without restraint
persona
portrayal
sparkle
tavern
bakery
whereabouts
yearn
Port Louis
St Louis
hoop
mast
robber
ministerial
weekday
township
stud
troublesome
relegate
tangle
vanity
Prince Charming
fur coat
fur seal
in rapid succession
in succession
dancing partner
pole dancing
social dancing
electron cloud
electron hole
electron shell
disposable
visibly
cotton thread
silk thread
checklist
supplementary
mutant
orchid
unavailable
nasal
cache
defiance
rainfall
absent without leave
flirt
artisan
packet size
cluster headache
prevail upon
amplify
wince
HO
unsatisfactory
sage
gypsy
pigment
rum
be worthy of
worthy of
worthy of praise
border clash
protector
curly
Catholicism
documentary proof
stainless
paddle
someday
gleam
bush
eclipse
estuary
PhD
woe
trough
cruiser
gasoline
neutron
be abundant in
abundant evidence
shrewd
swimmer
putt
capital of Poland
degrade
economical
stipulate
dot matrix
dot matrix printer
skipper
a feasible plan
fourteenth
staggering
hearth
chat room
billy goat
intermediary
coke
eleventh
professionalism
forceful
tuberculosis
notebook computer
tonic
intently
waterway
eminent
fingernail
poisoning
amaze
encode
ballad
lurch
shadowy
objectivity
thriving
stratum
pellet
ecclesiastical
brutality
cherish
marvelous
transcription
departmental
levy
skepticism
poisonous
hostel
defiant
ivy
hefty
laborer
placement test
private placement
product placement
creed
shear
be exposed to
marker pen
atrocity
genetics
disturbed
whim
patriotism
wasp
Taliban
hunger for
foyer
precarious
instructional
a freight train
air freight
inaugural
oust
apprenticeship
viability
jeopardy
front porch
crushed
core diameter
external diameter
internal diameter
anthem
social morality
pertinent
glucose
perverse
fortnight
radiator
stationary
bulge
greasy
inclusive
alienation
stern
firefighter
discretionary
impatiently
relocation
ration
sealed
uniformed
lighten
extension cord
nerve cord
power cord
yen
talk nonsense
breathless
plough
merchandise
neural
Crescent
consequent
humanities
accompaniment
bargain sale
into the bargain
plea bargain
backlash
tack
facial expression
sliced
allude
cartel
offer an apology
rigid body
rigid frame
enlightenment
foster daughter
foster father
foster mother
foster son
swoop
data mining
mining industry
recognizable
cohesion
crooked
breeder
intrude
sherry
abdominal
wizard
semester
saucer
graveyard
sofa bed
paranoid
stigma
witty
polo
stylistic
eerie
ailment
affirmative
fascism
spontaneously
realisation
hairy
pouch
dragon boat festival
dragon tree
flying dragon
derivative
assortment
monkey around
monkey business
shattered
trajectory
shriek
a wholesale market
needy
vain
fragmented
charismatic
culprit
particulars
trademark
be restricted to
stale
sunglasses
shrink back
truce
luncheon
passionately
correspondence course
official correspondence
teach by correspondence
sub
nursing school
special nursing
textual
coming together
Indonesian
recourse
thug
salvage
persistent offender
renovate
be frustrated with
tremendously
military tribunal
yearly
brake light
parking brake
hedge fund
neuron
freelance
adherence
upland
secretion
wooded
decency
bride price
child bride
complexion
rocket fuel
acquit
bodyguard
rumble
bowler
pepper spray
clothes rack
dish rack
sparse
bog
wiring
knitting
no smoking
smoking room
forearm
traitor
sandal
nail polish
shoe polish
obsolete
cooker
a runny nose
rough sketch
sketch map
sketch out
clutch at
clutch bag
collaborator
covert
Ukrainian
purport
arithmetic
veer
long vacation
summer vacation
winter vacation
slim down
conceivable
crocodile
precursor
extremist
foreground
retaliation
veterinary
dignified
motionless
fend
scribble
bamboo
granddaughter
honorable
whine
rash
thrash
affiliate
amino
unmistakable
merge into
merge with
pluralism
vowel
wheat flour
whole wheat
ernest
illicit
exclusion principle
fender
zoom
inadvertently
penal
clarification
natural rubber
rubber belt
rubber ring
rubber tree
neon
brew
drill bit
electric drill
hand drill
military drill
rock drill
dearly
grimly
decor
observatory
thin lens
emigrate
NDA
unbearable
outspoken
barn owl
little owl
night owl
glittering
Eden
transparency
scenic
watcher
coax
fuse
army worm
vodka
handbook
obstruct
computer programming
programming language
ceremonial
bloke
daisy
finale
probe into
space probe
devastation
rampant
drive shaft
vertical shaft
be bound to
bound for
bound up
greatest lower bound
least upper bound
lower bound
upper bound
harvest festival
harvest time
unpublished
erratic
locus
accomplished
explanatory
inconvenience
ghetto
orange peel
peel off
peel out
marine ecology
benchmark
sheltered
calculator
setup
heed
haircut
sling
hare
paraphrase
epic
plumbing
predictor
footprint
plane of projection
substitute for
paralyze
chlorine
salute
Turkish delight
impatience
fiddle
magic mushroom
mushroom cloud
straw mushroom
font
herring
gamble
methodological
plutonium
festive
boldly
reunite
screw die
screw jack
screw up
phenomenal
passive smoking
alphabet
intellectually
WEB PAGE
World Wide Web
tempo
hostess
open wagon
specificity
rectangle
murky
yank
spirituality
placebo
vantage
thankfully
deduce
chemotherapy
gee
downturn
running knot
tie the knot
watchdog
exceedingly
innate
libel
shred
childish
distorted
Kensington
homogeneous
two-thirds
manageable
etch
punctuate
in despair
elude
conformity
syllabus
Judaism
heartbeat
brilliance
plain weave
whip on
improbable
scant
episcopal
reflex
registry
mitigate
disarm
makeshift
adjoining
clad
dissident
exaggeration
socioeconomic
mason
incorporation
pulp
geologist
planned community
planned economy
inscribe
duplicate
psychologically
maneuver
House of Lords
hoof
tentatively
realist
excavate
cheat sheet
canned
cinnamon
unwelcome
sect
negligible
blindness
angular
nestle
baptism
liken
humidity
public cemetery
Warren
rabbi
adjustable
carlisle
kitten
individuality
visualize
Berkshire
computer graphics
graphics card
dresser
drink to excess
excess code
excess profit
in excess
in excess of
capital of Iran
perennial
smear
footnote
arousal
cub
aristocratic
toothbrush
sewing
Warwick
powerfully
hype
Rogers
captive
modernist
Bill Clinton
retrieval
Marxism
orthodoxy
Microsoft Corporation
tapestry
parole
mince
onwards
butterfly effect
butterfly stroke
contrary to
on the contrary
beverage
improvise
trek
ludicrous
cripple
fraternity
tart
athletic supporter
occupational disease
hopelessly
birth defect
physical defect
speech defect
pastel
cork
paradoxically
greatness
beacon
transmitter
chew out
chew the fat
industrialized
sequel
blackness
Worcester
pod
renounce
a superficial wound
inclined plane
estimation
fascist
Finland
fleeting
disparate
rearrange
sprint
unequal
have pity on
take pity on
thrilling
unjust
franc
envoy
attest
miraculous
gradient
pitfall
provincial capital
provincial governor
subdivision
on the alert
in one lump
lump coal
buckle
blast wave
departure lounge
yeast
dried fruit
assassinate
sharon
impersonal
cater to
syrup
Croatian
babe
curl up
Nancy
Japanese banana
accentuate
bedford
turbulence
underwater
transnational
intentionally
experimenter
certified
flurry
briskly
unhealthy
Timothy
soup spoon
wooden spoon
realistically
heavy hydrogen
hydrogen atom
hydrogen bomb
hydrogen bond
light hydrogen
prehistoric
riches
reinstate
fuzzy
feasibility
cleric
ballroom
condo
Cyprus
intolerable
resign oneself to
abandon oneself to
contradict oneself
devote oneself to
distinguish oneself
occupy oneself
restrict oneself to
clothe
opaque
fluorescent
spit blood
dame
delicately
juggle
hesitant
trooper
ancestral
scour
bouquet
havoc
pumpkin
slug
accustom
strait
Halifax
intestine
Sandra
hindsight
replay
downhill
simplistic
adamant
poole
flinch
noble gas
linguistics
cramped
penguin
Yours sincerely
gloss
teddy
detrimental
unnecessarily
scramble for
severn
Rupert
eligibility
captivity
gen
Iron Chancellor
magnify
discharge into
discharge water
electrical discharge
detainee
go into exile
government in exile
in exile
afflict
browse
superpower
henderson
bored stiff
Webb
Morrison
standardized
singular
punitive
carer
arcade
richly
waver
foreman
sprawling
germ
river basin
jargon
misguided
kneel down
tate
reassuring
mediation
vampire
indict
hideous
lambert
sane
stoke
swell up
gavin
Cairo
Eastern Orthodox Church
franchise clause
accrue
infancy
entice
governance
touchdown
unsettle
console
tyranny
saunders
compassionate
shopkeeper
Madonna
suicide bomber
prerogative
undue
systemic
Tottenham
depress
synonymous
Kurd
thrust fault
Hudson
adaptive
flair
Vauxhall
ascend
receptive
lanka
mourning
insistent
norton
thirteenth
subdued
Roland
shack
Red Delicious
acutely
esteem
recurring
shady
Cuba
coin slot
key slot
slot machine
time slot
involuntary
sutherland
clog
shah
Griffiths
childbirth
intentional
Malaysia
economic prosperity
permeate
curtis
convenience store
grammatical
psyche
rebecca
contestant
summons
stunt
newborn
subtlety
toothpaste
vacuum bottle
vacuum pump
vacuum tube
indirect election
indirect object
indirect tax
styling
walsh
tangled
watershed
humility
treacherous
endangered species
an endangered species
seafood
Pauline
negatively
hospice
weed killer
weed out
pineapple
revisit
Zimbabwe
fetal
stack address
stack memory
stack top
stack up
zinc
swarm
Philippines
delicacy
heather
Genesis
raspberry
weaver
Afghanistan
grit
tout
flea
prominently
wrench
misconduct
bunk
awkwardly
mini
puddle
be ready for shipment
undercover
lengthen
Sir Walter Scott
heck
floppy
taut
Robson
Libya
a search algorithm
ingenious
invader
individualism
ploy
metric
modernization
kathleen
investigate and prosecute
William Shakespeare
reorganization
marc
horde
dent
wrinkle
kenny
thorn
carton
prolific
Morse
immoral
Monsieur
rouse
orkney
stormy
bidding
enclave
unison
neutrality
rebate
mixer
coma
gull
underside
marco
modernism
adventurer
Quinn
squarely
weaving
unavoidable
appalled
Gareth
definite article
definite thing
hugely
magician
rethink
Auckland
slick
rebound
Beirut
bash
immaculate
snag
filmmaker
yield to maturity
Gandhi
mileage
Charlton
transient
reptile
cracked
cargo hold
cargo receipt
cargo ship
Texan
Frankie
fasten your seat belt
Jessica
plaza
utmost
heal the breach
spacecraft
unsuccessfully
solicit
Zambia
Romanian
melanie
public purse
purse up
pancake
deprive of
chatter
SA
cynicism
sandstone
emptiness
compact car
compact disk
compact set
Alain
poignant
ethos
flash bulb
Graeme
wrath
connotation
nap
gale
fragrant
Hurd
strategist
vertically
clinch
Mansell
rising tide
campaigner
Sotheby
quarterly
dummy
Singh
stately
interior decoration
attentive
lofty
expressly
Doreen
yawn
agitation
assemblage
Cambodia
jagged
illumination
assorted
asbestos
spokesperson
Lindsey
soaring
state treasury
treasury bond
Ramsey
traverse
get revenge
thereof
christina
Christian church
Christian era
Christian Science
prod
BRANSON
strive for
strive to
vulgar
Macintosh
Gooch
bedtime
obey an order
ordinarily
biodiversity
mucosa
Merrill
dissipate
Belinda
shabby
Matilda
Auguste
in chorus
Morrissey
transcribe
outlaw
straighten out
straighten up
McAllister
refreshment
conditional
ellie
normative
excerpt
perpetrator
metaphysical
centrally
Cranston
ridicule
Beijing Opera
unaffected
Dana
paddy
seasoned
perk
bernice
paper tiger
rosy
Pascoe
erika
divorced
padded
mediator
MIPS
incomprehensible
block diagram
phase diagram
pie diagram
scatter diagram
carcass
grieve
adaptation layer
dark adaptation
imperfect
grossly
regeneration
capital of North Korea
capital of South Korea
North Korea
Republic of Korea
south korea
dagger
dispose of
societal
dictionary entry
pocket dictionary
personality cult
immature
strew
mischief
showroom
motherhood
linear equation
linear function
linear operator
linear programming
linear system
showcase
sluggish
blind alley
fruitful
get worse
outdoors
tornado
zeal
madam
a sincere apology
pixel
retort
timeless
common occurrence
iceberg
malaria
Special Olympics
Winter Olympics
starting pistol
water pistol
picket
conditioner
viral
articulation
foreseeable
prerequisite
bearded
Arabic
sooner or later
sprawl
revel
British Council
British Empire
British Museum
British people
do the paperwork
ingenuity
spaghetti
sweetness
presbyterian
hypertension
unconscious mind
trendy
gravy
qualifying
backer
wane
patterned
dog tag
name tag
tag along
repository
cruise ship
unfairly
aesthetics
platelet
cardinal
entrant
jolly
supremacy
noteworthy
benevolent
expulsion
inventory list
underscore
Max
incarnation
subsidize
lordship
deforestation
barber
profess
incompetence
outstretched
lotus
feeder
unsuitable
beak
flatly
amp
beggar
comparative analysis
comparative degree
comparative literature
nausea
marrow
cheaply
tenderness
repeal
fluent
naturalist
hectic
municipal administration
pristine
skyline
intimidation
disintegrate
salient
boxing match
boxing ring
chic
fellow traveler
housework
stepfather
oral confession
vie
chartered
scurry
basketball court
outpatient
subcommittee
schoolboy
foray
jay
scare away
distressed
respectful
emblem
radio interference
rotor
blink at
stint
interrogate
push and shove
poker
breathtaking
fauna
bearer
obliterate
electric stove
kitchen stove
tester
fencing
cleansing
strategically
microscopic
cod
feeble
anthropological
surf
spade
industrialist
espouse
manufactured
automaker
River Thames
Mars
unconsciously
luminous
affirmation
pup
illegitimate
multicultural
unlucky
verification
fragmentation
lightning rod
lightning strike
lightning war
Dole
insecure
lowland
imperialism
vocation
platter
considerate
eloquent
Salvation Army
national socialism
alarmed
obsessive
vibrate
co-operative
operative
upcoming
wan
insider information
insider trading
approximate
exemplary
paper clip
video clip
comer
almighty
header
elastic
burner
tribal chief
assimilation
growth hormone
male hormone
seeker
subsidiary bank
subsidiary company
subsidiary corporation
furnishing
moustache
hairdresser
refinery
spectacle frame
line of descent
paycheck
counteract
lousy
taboo
tickle
last gasp
lame
slit
injured person
spy on
spy out
countryman
primer
periphery
numb
flop
nonprofit organization
stillness
visiting card
visiting professor
prelude
brutally
misuse
doe
inception
booster
compulsion
grandeur
marginally
exploratory
coherence
economic outlook
culinary
containment
nourish
compatibility
predominant
bribe
notification
Don River
dissertation
atomic bomb
atomic clock
atomic energy
atomic mass
atomic number
atomic pile
atomic power station
atomic theory
atomic weapon
atomic weight
international atomic energy agency
disproportionate
emphatically
fret
lobbyist
longtime
puzzle over
inverted
get dressed
obesity
unresolved
melting
inning
marvellous
cash in transit
in transit
rapid transit
transit center
transit system
accelerator
static electricity
static memory
love triangle
under warranty
pivotal
irritating
whiskey
feud
unconditional
harshly
coercion
manure
psychiatric hospital
downstream
unilateral
disseminate
Midlands
DOC
metabolic
creditor country
keyboard instrument
infiltrate
televised
berth
ferry boat
drug tolerance
zero tolerance
follow the herd
ambivalent
expend
plume
oracle
bumper
triangular
ruined
darkened
waterproof
formative
scrutinize
Hebrew
oasis
blatant
likeness
glean
pike
pronouncement
configuration space
ring configuration
bilingual
flight recorder
mouthful
diesel engine
diesel fuel
audible
excessively
integral equation
integral ring
nostalgic
deplete
sensual
dealings
logging
pants
abdomen
weakly
blog
faithfully
pulpit
relentlessly
graph
dwindle
sublime
earthly
groundwater
hunch
recapture
schema
import surplus
surplus value
trade surplus
brutal act
monstrous
indignation
in the midst of
fidelity
hysteria
presenter
coupling
ecstatic
rarity
exodus
groin
activation
horrified
interdisciplinary
fella
spinach
bass drum
bass guitar
double bass
sea bass
Desert Fox
flying fox
regularity
arch bridge
arch dam
pickle
unimportant
gulp
telephone directory
preface
offense
conclusive
be prevalent among
irregularity
closeness
propagate
aristocracy
modular
earmark
reactive
masculinity
platinum
dual citizenship
humiliating
blockade
insulate
teammate
clout
suspiciously
hereditary
Heathrow
wreath
seasoning
macho
coldly
sleeper
cleaning agent
cleaning solution
dry cleaning
repercussion
homemade
desktop computer
depiction
midland
capital of Vietnam
North Vietnam
South Vietnam
Vietnam War
bony
roar with laughter
combustion
holistic
manslaughter
pollen
budgetary
confound
a multinational corporation
confiscate
telegram
cleanse
incidental
overdue
poke fun at
poke out
capital of Pakistan
dishonest
Persian Gulf
foot valve
heart valve
safety valve
steam valve
valve stem
primate
stiffly
smother
securely
dress rehearsal
vinyl
calf bone
grope
parlour
gallop
reverence
grassy
Et
horizontal bar
horizontal line
horizontal plane
horizontal section
lea
stronghold
electric spark
rebuilding
conducive
privy
gladly
ambivalence
terrestrial
confinement
blah
classified
contextual
vista
imprint
Mansion House
categorize
rediscover
snatch up
errand
biased
disqualify
lexical
eject
bad temper
subtract
impossibility
vicar
suicidal
dampen
tweed
Winston
wind chill
leak out
oil leak
jeopardize
life-threatening
favor
Munich
potency
freshwater
platoon
gorge
inflate
majestic
Lincolnshire
cosmos
disarmament
wriggle
sincerity
tree frog
infrared
hammer drill
hammer throw
waive
rectify
distrust
hurriedly
strained
arid
flight of stairs
onslaught
painkiller
fond of
ornamental
multilateral
quiver
laugh loudly
very loudly
be indifferent to
remembrance
scrap iron
scrap metal
scrap paper
steel scrap
kidney bean
kidney stone
premier league
Wellington
lagoon
supersede
alloy
ornate
hart
centralized
dweller
resurgence
dead weight ton
crackdown
lastly
molecular formula
molecular mass
caress
unearth
meticulous
entertainer
diagonal
refute
boutique
atomic reactor
Venetian
poison gas
strikingly
underpin
prowess
stricken
pastime
estrogen
playful
strife
level crossing
resin
tame
suggestive
helm
grape juice
cunning
hyde
depletion
heady
Mister
orchestrate
claimant
moderation
China ink
ink stick
precedence
freak
preferred stock
overriding
fugitive
gadget
dumb show
dumb terminal
skip over
Hans
remedial
unduly
lighthouse
Interactive TV
Pizza Hut
marine corps
Peace Corps
rodent
envelop
disgusted
enrichment
thematic
insulting
mathematical analysis
mathematical expression
mathematical logic
mathematical model
mathematical physics
scum
dues
obituary
pathology
concerted
repel
knowingly
census register
avid
fairway
ferocious
ailing
baggage claim
hand baggage
patriot
guru
rave
capital of Greece
under the umbrella of
stride over
botanical
recur
yourselves
nuance
enamel
kindergarten
vocal music
incorrectly
graffiti
Jamaica
devaluation
subjectivity
melon
biotechnology
grassland
instinctive
fanatic
parity
cue ball
create a folder
contraception
provocation
computerized
airy
undercut
biographer
hydraulic
hilarious
IQ
disable
Tudor
volatility
judith
parishioner
fright
wry
bonfire
Luxembourg
pagan
frances
cameraman
graphical
glaze
erection
daylight saving time
in broad daylight
divisional
seaman
stamina
noticeably
artificially
haste
juicy
forcibly
delve
preparatory
brewing
delusion
comic strip
suitably
roster
enquire
parody
divinity
cox
denim
choke off
choke up
general pardon
pardon me
under the banner of
Populist
takeover bid
wring
impaired
flat tire
rubber tire
spare tire
syringe
offering circular
perseverance
materialize
nickel
excise
thirst
cutback
drinking fountain
fountain pen
pickup truck
intolerance
glitter
wicket
permissible
modestly
accessibility
gourmet
walton
Edgar
thirdly
watery
clamber
compilation
spider web
wolf spider
hassle
search warrant
warrant officer
longitudinal
updated
ronald
submerge
adversely
lightning bug
pill bug
apostle
consultative
fore
trample
prostate
sniff at
sniff out
contemplation
variously
shun
unfit
ceramics
French dressing
medical dressing
salad dressing
Thousand Island dressing
caste
grocery store
horseman
deference
schizophrenia
surrogate
trailer truck
courtship
flush toilet
hot flush
royal flush
straight flush
bunny
Austin
conscientious
overlapping
tort
ooze
expansive
malignant
concurrent
nightly
lace bug
storm surge
mover
lawful
booming
an active volcano
margarine
uncomfortably
mathematician
keyword
lynn
adverse fate
adverse trade balance
stan
therein
immortal
Frankfurt
fill a vacancy
digestion
Anglican
encircle
shiver with cold
capital of Sweden
biological warfare
chemical warfare
chemical warfare agent
nuclear warfare
psychological warfare
renal
concur
bogus
dairy cattle
dairy cow
dairy farm
dairy farming
dairy product
audition
wearily
PR
dormant
Stevens
horizontal axis
principal axis
vertical axis
patriarchal
Bruce Lee
uniformly
cecil
sequential
burgeoning
timid
ledger
postage
helplessly
syntax
doubly
angle of rotation
axis of rotation
rigid rotation
fraught
pious
insensitive
gunfire
potassium
stranded
harbour
Lyons
scroll
rooftop
hegemony
mercedes
quicken
accreditation
sporadic
unskilled
telegraph
confirm a booking
Moses
lumber
bibliography
flyer
stout
tutorial
witch doctor
Bolton
usable
billing
Glorious Revolution
pew
propensity
sectarian
baffle
narcotic
legal terminology
taunt
chairperson
prematurely
spur on
sloppy
barbed
portable computer
pane
misconception
linguist
Mickey
loyalist
agreeable
cliche
capital of Brazil
baggy
bow and scrape
scrape off
Hilton
fresco
peggy
trudge
subversive
bellow
doctorate
lifeboat
American English
English Channel
English department
English horn
sportsman
unease
arrears
mustache
genome
dominican
tendon
sierra
cascade
infinity
fluid dynamics
attribution
Larry
idiom
sacrament
line of reasoning
dixon
finalist
posh
brooke
pork chop
salt pork
toad
procure
burrow
anarchy
Cohen
allergic
convertible
horseback
amass
bonnet
secretive
marion
loch
shilling
idealism
sanity
boon
victorious
snarl
Pearson
middlesex
misty
Rio
gaping
outcry
fletcher
softball
street cleaner
psychoanalysis
periodical
candid
allusion
predictably
liquidity
Shropshire
Peterborough
fraudulent
extinguish
deborah
predatory
bourgeoisie
antarctic
accession
champ
horrendous
go bankrupt
Perth
Ivan
feudal
writ
costa
untrue
thornton
proclamation
offending
seedling
fish steak
mysteriously
Shetland
raider
hive
Hawaiian
Judy
gastrointestinal
torrent
purge
Scarborough
treason
proton
sh
taxable
longevity
think aloud
physiology
unpack
printed circuit
printed circuit board
redevelopment
fax machine
lexicon
protracted
furnished
conform to
Plug and Play
plug in
plug into
spark plug
wall plug
celestial
casserole
ronnie
donna
leigh
glisten
carcinoma
muck
distressing
clubhouse
Barclays
sweaty
high and mighty
mainland China
insertion
handler
visionary
thyme
Protestant Church
birthplace
adultery
lenin
oily
infuse
Harper
autograph
vanguard
archaic
reshape
parochial
barton
Berkeley
sip tea
staunch
snore
obliged
Harvard
straddle
curfew
stalin
temperate
clinician
BMW
diabetic
overcoat
goose down
snow goose
wild goose
amanda
forge ahead
Californian
bundle up
fiber bundle
spearhead
sterling
angus
Renault
homeowner
clean and jerk
Irene
yoga
Isaac
ignition
baxter
sky burial
gentry
cafeteria
Johnston
vapor
ammonia
outpost
deport
overhaul
Byzantine
nip
aston
affidavit
modesty
superstition
magical power
optical cable
optical character recognition
optical disc
optical fiber
optical illusion
optical instrument
optical signal
incremental
Atkinson
glen
gangster
registrar
montgomery
sniper
densely
ready and waiting
armored
bounty
fire ant
white ant
eternal life
eternal rest
bliss
lyric
granny
unanswered
jumble
folklore
a citation from a book
booze
Sally
unionist
tally
primacy
stony
armed rebellion
michel
accord with
snow pea
sugar snap pea
sweet pea
deplore
mould
heath
Buddhist
Malta
souvenir shop
topical
Delhi
shuttle bus
sinner
Bulgaria
throne room
North Holland
South Holland
Fleming
retribution
parable
Intel
day lily
lily family
lily of the valley
sea lily
water lily
confer on
vaughan
repressive
Mohammed
pictorial
cavern
characterization
Pearce
gas cylinder
Oldham
Warsaw
detector tube
lie detector
mine detector
general layout
page layout
Michelle
disdain
celery
Scandinavian
discontinue
cumbersome
Ramsay
menacing
instructive
nibble
alcoholism
jaguar
baton
decisively
brenda
trillion
midway
interchange
gorilla
electrode
mandy
CIA
lou
upscale
deficiency disease
academically
Salvador
enigmatic
first lieutenant
lieutenant colonel
lieutenant commander
lieutenant general
second lieutenant
chimpanzee
paralysis
postulate
Carlos
glider
impartial
curricular
henley
ghostly
tenet
locke
ghastly
transpire
reside in
homelessness
choral
debbie
conversational
assertive
pervade
cornerstone
cooperative production
ambush
Tracey
corresponding member
skeletal
Darren
timer
generalize
regent
antonio
Ethiopian
mop
miraculously
reliably
river dolphin
gunner
earner
brute
territorial integrity
regimen
payer
Hague
itinerary
measurable
savor
kemp
Greenpeace
EM
intermittent
geographically
auditorium
rapport
Baghdad
upstream
NEC
hardwood
familial
cell membrane
generalized
fancy doing
imagine doing
consider doing
appreciate doing
avoid doing
boarding pass
brewer
lavatory
loophole
herbal
disintegration
flagship
importer
Panama
shoreline
counsellor
shin
affectionate
marina
bookseller
Donaldson
pry
caterpillar
reprint
Lithuania
Alton
blood tumor
brain tumor
afterward
birch
unwise
revolver
distaste
KGB
subvert
sill
Ashdown
color printing
printing block
printing business
printing ink
printing office
printing press
relief printing
screen printing
below par
par value
up to par
unmarked
Banbury
benny
electromagnetic
Beth
Somalia
nicky
Sleeping Beauty
sleeping car
overrule
clough
digestive
apiece
amen
cor
microprocessor
indistinguishable
phosphate
Serbia
devalue
intravenous
patron saint
Saint James
Saint John
Saint Joseph
Saint Patrick
Saint Peter
pedigree
hardened
climatic
Mitterrand
instrumental music
scorn
plywood
jake
gamma
Bangor
resultant
wither
ibid
invalid
dogma
renewal of insurance
expatriate
capital of Mexico
Devlin
Gulf of Mexico
Mexico City
New Mexico
epidemic disease
synagogue
bale
refresh
knight
centerpiece
bluntly
GATT
hem
runaway
plumber
radiant
approximation
Fernando
rookie
unreal
diversification
transistor
eel
herr
Indian coral tree
precious coral
red coral
drizzle
oats
ransom
predominate
notch
Mellor
biographical
coronation
cardiovascular
depreciation
batting
downfall
transfusion
swivel
objectively
destroyer
infringement
interception
diffusion
kylie
glare at
blood sausage
faye
tyrant
Modigliani
parchment
Cara
ramification
British Broadcasting Corporation
broadcasting station
broadcasting studio
National Broadcasting Company
indulgence
mungo
steaming
flock together
inhibitor
Leonora
House of Commons
rustic
strenuous
offset distance
offset printing
tremor
doze
rocker
seductive
hind
complacency
jenna
offseason
Kuwaiti
cedar
streamline
bruised
desolate
flask
ball bearing
spire
donald duck
advantageous
fatality
great white shark
loan shark
tiger shark
whale shark
keenly
swelling
abduction
festivity
consolidated
halo
uniformity
harmonious
cough drop
cough mixture
cough up
galley
antigen
loathe
allotment
field hockey
hockey stick
outdated
conceivably
concealed
scientifically
consultancy
gully
adept
assay
editorial office
stupidity
barefoot
correlate with
correction fluid
redistribution
symposium
slay
fluffy
obscurity
mogul
lovingly
evict
dash against
dash off
statistic
mow
substantiate
quotation marks
amplifier
subgroup
salty
communicative
page heading
culmination
originality
selling point
selling price
unwittingly
Nazi Germany
Nazi Party
bump into
discriminatory
inseparable
rummage
rudimentary
vogue
vaccination
adjacent to
clientele
horribly
forfeit
midwife
oppressed
decipher
tramp
continental climate
continental drift
continental shelf
continental slope
watchful
prairie
horrify
momentary
innumerable
exhaustive
inaccessible
healer
fairy light
oblivion
treatise
burial mound
grave mound
throttle
nutrient Fluid
unconventional
bravery
flannel
blitz
distal
affective
goalkeeper
endemic
falcon
wasteful
peptide
postmodern
stench
lobe
recital
walkway
dichotomy
vigil
distraught
stretcher
hustle
courthouse
midsummer
absurdity
unconstitutional
emancipation
activism
limousine
respite
resurrect
negligent
papa
grimace
diffuse
quaint
orphanage
inaugurate
impeccable
occupancy
requisite
scowl
zest
aerobic
hearty
insanity
tarmac
spasm
anew
undecided
simplified
billboard
poppy
euphoria
hasty
leopard
silvery
serpent
forcefully
gilded
Greek
torment
momentous
subdue
unwillingness
remorse
literate
cleavage
rust
smoky
behold
lifeless
fieldwork
footpath
poach
gratefully
venerable
demeanor
supervisory
reintroduce
empowerment
characteristically
medicinal
irreversible
pounce
serviceman
avalanche
Irishman
vindicate
freeway
methane
divisive
lookout
masked
tablecloth
queer
presuppose
inertia
buoyant
pathologist
worldly
defuse
inset
acclaim
Halloween
tummy
wilt
pundit
baroque
fluctuate
complimentary
impractical
solemnly
stationery
dimly
inaudible
warship
shawl
nave
stinging
gracefully
resilient
hog
relativity
totality
obscenity
silky
grilled
exposition
pageant
powdered
undisturbed
engrave
shimmering
harp
dominion
dreary
regal
piety
serene
fiasco
aptitude
polytechnic
hazel
prognosis
frost
exhilarating
legislate
braid
uneasily
unprepared
a spoonful of honey
handout
beset
surname
boar
malicious
timeline
thaw
symptomatic
rightful
pinnacle
posit
onlooker
mindful
heartland
inconvenient
gambler
contrive
discernible
inquest
Creole
seismic
journalistic
blockbuster
duchess
mite
procurement
reconnaissance
cove
misgiving
purposeful
frivolous
publicize
overtly
liturgy
headphone
fabricate
scarcity
horizontally
evasion
readership
overstate
dishwasher
cholera
unhappiness
emigration
blizzard
leisurely
heron
flimsy
companionship
coolly
handshake
apex
translucent
electronically
mediocre
impediment
fir
preferential
substrate
stairway
leftist
bombardment
ardent
mower
caricature
satisfactorily
humor
alternately
retarded
pentagon
ounce
uncontrolled
Lutheran
crumple
inconceivable
confederation
otter
eclectic
windmill
cortex
tunic
electrician
relive
mythical
austerity
clinically
redesign
ratification
a unanimous vote
embankment
unbroken
tranquil
deficient
overboard
beech
raisin
sucker
allot
aback
apprehensive
downright
backfire
hangover
displaced
guts
goodnight
accomplice
laptop
habitual
jostle
envision
blindly
demographics
pedestal
dislodge
idiosyncratic
cheekbone
appraise
roadway
Dover
utilitarian
harbor
mistakenly
intrusive
accelerated
piper
inexplicable
archer
shrill
sizeable
tenuous
corporal
ancestry
ashtray
elasticity
autopsy
embryonic
clergyman
hurtle
Sunni
devout
infringe
revoke
rotary
be occupied with
sulphur
unnerve
miscarriage
dryer
nervousness
reunification
Jerry
be suspended from school
paradoxical
traction
showdown
guidebook
primal
improvisation
discreetly
schoolteacher
legitimately
rendering
racer
convincingly
a pair of chopsticks
saturate
conservationist
effluent
unattractive
pathogen
announcer
catfish
croat
perceptual
candidacy
undress
Carter
gust
uncanny
proficiency
reputable
incline
rebellious
venom
skeptic
elongated
paisley
unnamed
CPU
Finnish
derelict
psychiatry
genocide
Scotch
leafy
soy
inversion
financier
arson
amplitude
fundamentalist
embodiment
baseman
forbidding
biochemical
restart
smug
ordinance
afloat
mammoth
shaman
anthology
excitedly
ordain
humid
chopstick
sweetly
podium
scuttle
projector
paranoia
thickly
spiritually
plummet
soundtrack
vulture
overwhelmed
assessor
intrinsically
subset
liberalization
loot
spinner
malpractice
concerto
syntactic
lowly
Allen
truthful
condone
malice
murderous
aspiring
inauguration
hangar
monologue
cooper
tantrum
farce
skid
capitalize
pi
suffer from jet lag
manually
righteous
bristle
assent
lunge
edible
ID
mafia
femininity
speck
saline
vested
penetrating
specialization
frontal
secluded
gait
inefficiency
casket
cilantro
repudiate
sloping
pronoun
deviant
unexplained
authorization
telly
coexist
imaginable
competency
enlighten
chandelier
backside
deceptive
disband
Demo
gritty
centimetre
composure
anecdotal
stockbroker
sneer
emphatic
courier
peacock
Caesar
benefactor
pawn
gravely
tinker
garnish
austere
rendezvous
sanitation
shooter
satire
informally
antagonism
saver
paramilitary
dope
wreak
work overtime
bosom
perry
dissemination
solidly
modernize
overrun
enactment
blunder
overtone
apathy
agrarian
knack
remission
observance
adherent
socialization
antidote
hazy
teapot
unspecified
practicality
steamer
unheard
purify
socialize
nutty
mcdonald
amiss
marquee
cervical
wrapper
advisable
leon
lotion
genetically modified food
mute
reassert
lattice
attractiveness
budge
charger
tacit
remarry
cohesive
enshrine
basal
Iceland
joyful
playoff
Patricia
chronological
grazing
scotsman
mischievous
daft
appointee
elapse
sustainability
repressed
collateral
jolt
raging
tandem
Basque
cole
checkout
sanitary
bustle
shameful
symmetrical
scold
waterfront
jeffrey
shipyard
egalitarian
orbital
precondition
outlay
detract
tortoise
Falklands
Normandy
GILLIAN
charisma
waiver
debilitating
syndicate
vile
Beethoven
MAC
apprehend
rafter
brotherhood
Hugo
bert
adversity
Venus
reimbursement
urbanization
deferred
Albanian
connector
delineate
Avon
crank
riddle
vascular
schoolgirl
ultraviolet
rout
Franklin
simulated
detriment
abstain
Dudley
shorthand
materialism
deprived
memorabilia
Val
espionage
omen
Lucas
breaker
Cologne
trafficking
economic globalization
wean
lyrical
squirm
crushing
lawmaker
fearless
awhile
tamper
converse
chronology
cleverly
unqualified
tattered
obligatory
intersect
glazed
binder
thrift
checkpoint
gruesome
bravely
hopkins
throng
animosity
catcher
lore
carol
Philips
complacent
juan
custard
scaffolding
mechanically
industrialization
sabotage
pantry
hitch
taint
mucosal
flashlight
pharmacist
horrifying
aristocrat
fixation
entourage
unruly
inert
stevenson
Rhodes
howe
taker
superimpose
legality
edith
resentful
bask
ballpark
twinkle
edwin
glamor
DA
consulate
barricade
aptly
ecumenical
speciality
vandalism
apricot
gag
homesick
turnaround
whisker
brag
thrilled
elaboration
computation
observable
probing
maiden
deviate
squander
mann
embroidery
blot
Parsons
chloride
vigilant
infrequent
gram
forbidden
Arabian
seminal
fabrication
blurt
Abraham
elector
brooding
disarray
overdose
smuggler
coerce
benson
meticulously
davidson
retaliate
unborn
Swede
mockery
pleasurable
sympathize
blob
funnel
hooded
promenade
reactionary
spree
widowed
crutch
commencement
dissect
tropical rainforest
Ethiopia
jut
verbally
pathological
warner
dredge
clifford
Noel
Morocco
len
typify
inactive
antenna
amber
asteroid
menopause
conservatory
indefinite
beige
rut
gerard
occupier
broccoli
afield
Tesco
hammond
Disney
bates
proximal
aboriginal
bulldozer
Willis
wholesaler
PAM
eileen
dismissive
diane
gobble
Otto
undeniable
miserably
stagnant
mph
nicotine
etiquette
BA
disgruntled
Higgins
cubicle
bach
nag
darkly
unprotected
inflationary
indecent
eyeball
pheasant
peek
cringe
wagner
goggle
tina
morbidity
predictive
scoff
pretension
latch
protrude
microcomputer
spate
penchant
budding
stiffness
redirect
gran
indemnity
patriarch
barrett
heterogeneous
rehabilitate
resonate
agitate
wheeler
outreach
jon
inlet
commotion
grotesque
magnate
chassis
enlargement
Parkinson
Stratford
replication
palate
itch
circumvent
tableau
moody
overlay
freddie
wrinkled
Sudan
crypt
pancreatic
monastic
subsection
trimming
kerr
languish
labyrinth
Elliott
hone
overpower
Buddhism
Warrington
exude
Forster
illiterate
saturation
idealistic
geographer
eschew
coward
warhead
idly
fillet
diverge
Carr
sarcasm
info
Bangladesh
Burma
thicket
joanne
estranged
matron
fad
Byrne
prune
sliver
bustling
pendant
elm
Sony
falsely
inventive
Cathy
neurotic
ruffle
heyday
Petersburg
drab
metropolis
forage
bridget
identifier
bruno
SAS
Surrey
a backup plan
cadre
marjorie
arduous
gush
irritable
fray
mobilization
grocer
aromatic
lowe
buyout
punter
jock
pep
hourly
clandestine
Rochester
tributary
Mario
woodwork
lager
ballistic
perpetrate
teller
replenish
landslide
cunningham
clatter
Weber
quirk
uniqueness
sadden
Rick
shingle
Katie
respectability
exclamation
strut
repatriation
insidious
lineman
uphill
rescuer
lunatic
mold
supplant
eyewitness
Barnett
sweatshirt
liquidation
watt
bloodshed
bloated
stamford
tether
combo
Bonn
dazzle
desirability
sensibly
maize
polyester
reorganize
juncture
MacGregor
Ashton
Marian
staffer
courteous
appease
cobalt
unarmed
chute
roundabout
northwestern
aching
vacate
workable
mortimer
kennel
Algeria
refurbish
perceptive
Hilda
Madeleine
awakening
ethnographic
caveat
badger
moratorium
cuddle
sham
Colombia
commune
reich
priceless
consign
CID
divergent
hobble
Harlow
blister
cleanliness
abort
goldfish
correctness
garland
boardroom
populace
externally
Moira
connor
Chelmsford
camcorder
whiff
befriend
barrister
Benn
arched
Ferrari
cramp
abduct
indignant
neurological
chauffeur
download
tar
monoxide
hijack
fearsome
smelly
carnage
dribble
Trafford
washer
suffocate
proliferate
multiplicity
peddle
clara
softness
Nicaragua
negate
evergreen
unitary
screwdriver
Ahmed
casing
rebirth
carson
McLaren
food allergy
an allergy to
Cowley
devotee
Oecd
Albania
arbitrator
Ni
exertion
mountainous
filtration
jade
ravage
inflated
standstill
detour
colonialism
bella
witchcraft
boswell
munch
rouble
cosmopolitan
Somali
fateful
stealth
ricky
revolving
communicator
annex
Miguel
bystander
benedict
Siemens
Colombian
colossal
EE
citrus
cruz
unbeaten
roasted
Peruvian
nora
inspirational
wag
appreciative
Derry
disproportionately
incite
steeply
photon
bewildering
Moslem
fran
computational
Beijing
weld
prophetic
Sarajevo
Damian
duel
lass
Fergie
justifiable
Fergus
chrome
compressed
gina
jigsaw
contagious
Alexei
swerve
wand
joyous
exuberant
tragically
sabine
doo
eagle
jess
manhood
clutter
stewardship
luce
wrongdoing
crusader
Reuter
peck
Aquitaine
optimist
Edouard
felony
rink
floorboard
Klerk
Khmer
patchwork
abyss
kernel
Hari
aversion
chilled
lapel
inescapable
collage
congregate
barbarian
compulsive
Felipe
ASCII
radial
suffrage
the Tang Dynasty
Fallon
discursive
abstinence
lance
juniper
downwards
uncompromising
Guido
loretta
masonry
Lili
persecute
wad
malt
rationalize
stomp
speculator
silas
camouflage
multiparty
transatlantic
reimburse
aberration
wicker
downside
kidnapper
offline
Utopian
impossibly
divergence
entirety
perilous
famously
lax
oceanic
tenement
totalitarian
unequivocal
heresy
bandit
bombard
saliva
rigidly
obese
segregate
fable
bullying
landlady
algae
conventionally
goblin
brownie
ligament
pendulum
wobble
bemused
wherein
autobiographical
unforgettable
Libyan
gratification
astute
amenable
hydrocarbon
blacksmith
fortify
resolutely
suspense
busily
whirlwind
lemonade
carnival
pumping
churchyard
concise
paving
ply
Lithuanian
chairmanship
entrenched
melodic
shh
mayhem
mindless
encapsulate
bonanza
senseless
shroud
interplay
virtuous
glacial
slither
opium
sizable
screech
scribe
degenerate
crackle
sludge
hometown
glimmer
signatory
snug
glaring
dashboard
tiring
mania
carp
instigate
splinter
panorama
corollary
inundate
quell
elemental
helplessness
blackout
pun
adequacy
superbly
corrosion
auditory
waft
toughness
glasses
headway
choreographer
seduction
enterprising
blazing
durability
boulevard
onward
filth
sulfur
militarily
soaked
imperfection
persistently
diligence
Nigerian
abate
aluminium
incense
endoscopic
pang
symbolically
foggy
suitability
imbue
condensation
overestimate
semblance
somber
so-called
uproar
passageway
pessimism
plunder
eagerness
contentment
yolk
leakage
adjunct
become extinct
engraving
secrete
squeal
deacon
buff
effortlessly
eater
renewable energy
aloft
evangelist
be pessimistic about
vestige
beleaguered
err
windfall
wholesome
leash
bingo
acceptability
vehemently
rector
dreamer
petite
Hm
meager
gingerly
bumpy
embellish
singularity
practicable
yearning
bribery
uncontrollable
monograph
elegantly
erroneous
placid
skirmish
clockwise
drone
jig
insurgent
trump
amiable
auntie
municipality
unquestionably
depressive
islander
understatement
diving
maverick
molest
haphazard
synthesize
automotive
escalation
fanciful
graphite
agitated
layman
mocking
warily
enrage
doughnut
repress
sidebar
reddish
exasperation
entrench
classy
decreasing
milieu
bipartisan
conqueror
vigor
brim
overture
veneer
treadmill
biomass
vigilance
innocently
hotly
filler
infuriate
dreaded
loudspeaker
varnish
additive
conduit
pitiful
soggy
furry
theorem
borderline
underworld
minivan
suitor
piercing
pretext
sultan
scapegoat
sap
greenbelt
deportation
brunt
mystic
limbo
maggot
baby-sitter
sitter
emerald
crease
dumping
trustworthy
scam
limitless
puzzling
hoard
lull
argentine
ravine
credentials
drench
sullen
fodder
flickering
pungent
palpable
memento
earnestly
warring
bedrock
soloist
Dolly
impasse
trance
immersion
westward
cam
woolly
psalm
bleach
meander
worst
goldsmith
reinvent
weaponry
stag
nagging
troupe
smartly
terrier
extremity
ware
adapter
versatility
crystalline
nocturnal
jobless
insignia
selectively
swine
ecologist
spaceship
oppress
cactus
karate
atlas
dissimilar
proverbial
persevere
nomadic
stylist
tripod
semantics
crimson
crossword
ordnance
prickly
correspondingly
gunshot
asphalt
chi
chariot
airliner
optics
sentry
divulge
perpetually
doctoral
slang
absentee
firewood
stellar
mystique
encase
vial
null
bazaar
retina
recoup
condense
evocative
gnaw
twisting
easel
unambiguous
handwritten
metaphorical
juxtaposition
paternal
deafening
dude
medic
suede
respectfully
semifinal
cull
bookcase
pediatrician
interdependence
sheen
peasantry
idyllic
droplet
impenetrable
mainstay
candlelight
defensively
enforced
savior
aerosol
blazer
stalemate
spore
en
smallpox
colonist
fondly
fractured
weighty
uptake
acorn
harmonic
redress
analytic
serenity
raincoat
peculiarly
stricture
veritable
planter
flamboyant
untreated
southwestern
squeak
chronically
spec
rife
tulip
defiantly
intractable
reckoning
Tibetan
sickly
trafficker
dislocation
painstakingly
rump
brandish
manic
dissuade
Taiwanese
clipping
mourner
jab
existential
coffer
forester
sheath
volley
wryly
urn
hamstring
padding
golfing
Jordanian
seaweed
stow
overdo
priesthood
squid
trifle
millimetre
ferret
din
spectral
muffled
dispersal
toil
circumstantial
visitation
assailant
refill
violet
laurel
bastion
triumphantly
plethora
pointedly
meditate
reset
good-looking
sarcastic
Mecca
shale
mistrust
cookbook
cede
compiler
unsuspecting
craving
stallion
jubilee
Parisian
friar
unfounded
inevitability
notoriety
cyclical
flint
in the neighbourhood
transgression
detectable
intonation
upbeat
propeller
ark
sanctity
fledgling
massively
belle
Londoner
epoch
fondness
oddity
avail
tertiary
flaunt
dutifully
intersperse
by tram
ordination
doorbell
moose
comma
blankly
instrumentation
dinghy
unchecked
recoil
nontraditional
booty
kiosk
indebted
melancholy
understate
drilling
inducement
armament
bicker
promulgate
stubbornly
winged
gratifying
duet
deepening
levee
aperture
flier
retrace
songwriter
favored
unrestricted
illustrator
alight
bereavement
whoa
acknowledgment
foothold
troll
reassess
Wight
hallucination
pompous
immortality
billow
neutralize
limelight
infirmary
sonnet
campsite
Waterloo
innocuous
domino
deftly
please find enclosed
fervent
foresight
airman
inept
beet
scruffy
wayward
disconcerting
propagation
foothill
reflux
overload
crippling
undergrowth
fullness
delinquency
birdie
proverb
glee
rustle
rye
precept
retract
deflate
credence
mouthpiece
abbot
magnesium
thunderstorm
complicity
surmount
rehab
adjoin
quake
quay
whiteness
Alps
decorator
painstaking
vale
atheist
safari
terraced
ruefully
clyde
embroider
footwear
inconclusive
mismanagement
analog
impromptu
PO
unforeseen
midtown
aloof
eradication
misinterpret
widening
graft
exponent
duplication
macroeconomic
propriety
pediatric
a carbon footprint
Jesuit
peep
frosty
punctuation
puberty
brash
coercive
pamper
bikini
equator
Columbia
alleyway
smuggling
asymmetry
auxiliary
winger
afar
globally
unorthodox
forerunner
reminiscence
Hamburg
ambience
Greenwich
chasm
collegiate
warlord
punt
grinding
Quaker
exchequer
mayonnaise
speechless
mellow
eyesight
adrift
sympathetically
stratification
whereupon
usefully
cuckoo
prowl
Tsar
khaki
predispose
preschool
biologically
underclass
grudge
phoenix
corrective
experimentally
congenital
unilaterally
unintended
migraine
piston
cardigan
dilapidated
wishful
gymnasium
asparagus
esoteric
forgery
etcetera
contraceptive
crevice
helium
armpit
steroid
lifeline
schoolchildren
Prussian
honourable
narrate
physique
unparalleled
burly
homely
bloodstream
chunky
entangle
Gibraltar
ontological
infrequently
meteor
mishap
sneeze
gallant
ancillary
sidney
abuser
tenancy
precipitation
dignitary
collusion
instantaneous
conifer
conspicuously
fatally
VIP
nettle
puncture
anatomical
hoax
intricacy
rove
befall
inextricably
unkind
noisily
flashy
impeachment
censor
cessation
curvature
unbelievably
eviction
isotope
upholstery
decaying
cent
futility
prawn
percy
impulsive
deletion
freshness
ebb
incubate
outcast
muzzle
brokerage
creak
roach
Solomon
besiege
carlo
bookstore
alligator
neutrino
grandiose
obedient
exhausting
handmade
surreal
surfer
reparation
hopelessness
blackmail
humphrey
apparel
rendition
cabaret
uninterrupted
caterer
thud
enigma
daffodil
unwind
hooligan
buggy
restrained
spew
mane
cosmology
awash
Scandinavia
axle
loo
redwood
shrinking
pruning
strident
nonviolent
tinge
Miami
debacle
sparrow
Manhattan
stressor
silicone
martini
undeniably
kiln
Philadelphia
fowler
sumptuous
agile
well done
moat
SS
microorganism
affectionately
unfriendly
contiguous
cornerback
stepmother
aggressor
qualifier
chime
adaptable
clover
grudgingly
crucially
shank
hump
attire
susceptibility
denominator
topography
sorely
incursion
oblique
a heavy workload
termite
conjecture
whaling
invasive
henceforth
Houston
aggrieved
relapse
elitist
edifice
bradley
reach a milestone
prodigious
anterior
rind
eyelash
a certified accountant
combatant
unworthy
descending
refrigerate
dew
favorably
flattering
countess
standoff
avocado
Messiah
chopper
appellate
desmond
sauna
phonological
invalidate
navigator
feign
tommy
recharge
clarinet
manipulative
tailored
polluted
sullivan
defection
readable
payoff
fallout
disillusion
befit
hapless
displeasure
foodstuff
sender
chide
racially
unless otherwise stated
Hampstead
quirky
Granada
medically
installment
lukewarm
multiplication
daycare
dale
spectacularly
decentralization
Nobel
appropriateness
bandwagon
mansfield
burke
uterus
slant
apologetic
selfishness
Scots
auspices
anomalous
impinge
encroach
frenzied
chemically
Dickens
ultra
blatantly
innovator
intangible
leek
congested
Reformation
empirically
radicalism
nourishment
siding
corrugated
vitally
patsy
psychoanalytic
ideologically
algebra
afterthought
reprimand
superstitious
misrepresentation
immediacy
unequivocally
bailout
constitutionally
carlton
exhort
forthright
backlog
sleepless
blare
runoff
cello
deformed
handgun
Budapest
secretariat
extol
prom
roaring
devious
laity
sylvia
decode
spurious
shattering
wares
thistle
resounding
Teresa
increment
flourishing
impotence
Tamil
nongovernmental
veiled
affluence
carefree
outlying
custodian
fictitious
mashed
flit
toxicity
extradition
be flooded with
generality
fruitless
Toronto
meteorite
impotent
enter a password
soho
stubble
hotline
Cyril
scandalous
dung
supple
rationally
resolute
forlorn
DEL
alternating
ultimatum
outflow
Melbourne
ovation
Aussie
skyscraper
MURDOCH
deterrence
Beatle
plaid
rigorously
intertwine
Nixon
tropics
jamaican
Massachusetts
zoning
resonant
remake
dorsal
motivational
covent
prudence
excitation
plurality
resurface
truthfully
turbo
Lloyds
Kingston
scathing
sinful
subordination
disobedience
clement
teeter
agility
devolution
tubular
malnutrition
rigidity
grad
Terence
soot
Bombay
seminary
sickening
muffle
repute
infinitive
corroborate
repertory
caffeine
dictum
diseased
incessant
Maxim
petrified
muffin
willpower
cheery
fuselage
jot
spurn
brooch
pragmatism
craze
unscathed
keynote
peacetime
nightfall
dabble
advert
superficially
Oxfam
crux
onerous
cynic
underfoot
scourge
glint
crib
turret
MacKenzie
astonishingly
backstage
matthews
intermittently
inexorably
alibi
brooks
vandal
streamlined
encyclopedia
wakefield
unwarranted
lesley
a staff canteen
rhino
reflector
connoisseur
rudder
knead
wholeheartedly
disinterested
todd
screenplay
Blair
fluke
getaway
creeping
crumpled
internship
rita
brat
madman
centenary
sclerosis
nozzle
envious
videotape
normality
porous
subterranean
groundwork
tolerable
melodrama
cruelly
zucchini
enliven
embroidered
lumpy
riverside
stocky
barbaric
mink
kirk
noxious
wharf
Beverley
hush
scorch
scattering
devolve
handcuff
Monica
inwardly
extrapolate
Bentley
hardness
exhibitor
whack
anti
rodney
meek
launcher
impervious
pelvis
uplift
hormonal
hypothesize
bore
shelve
Strasbourg
adhesion
quartz
purposefully
ultrasound
crippled
fen
solidify
vernon
Philippine
lucid
moderator
vibe
nameless
cursory
skinhead
unchallenged
cryptic
preseason
tundra
objectionable
madly
terminally
mccarthy
annuity
SID
intuitively
squatter
centrality
horseshoe
consensual
monolithic
tracy
greene
kinda
interpretive
auctioneer
remand
boyd
soundly
beck
Einstein
acrylic
shyness
musically
dysfunction
wasteland
baptize
fallacy
stephenson
polarization
arbiter
syphilis
Rees
edwardian
brawl
observational
functionality
ripen
reindeer
revulsion
inhuman
deadlock
cromwell
rainwater
ridiculously
succinctly
arterial
heroism
wobbly
predicate
makeover
Volvo
tycoon
searing
Osborne
defunct
raffle
ephemeral
glazing
newport
Brent
Valentine
xi
wiggle
grounding
pedagogy
anorexia
Browne
usurp
smog
discord
plagiarism
cursor
lester
horticultural
lark
boyish
solace
amble
Vatican
consternation
filament
commandment
reliant
catalog
diarrhea
orchestral
lymphoma
percussion
accolade
sash
leftover
Maclean
Dunn
blackened
abet
handsomely
adhesive
dab
morbid
stagnation
superfluous
policyholder
twirl
acidic
responsiveness
Colorado
blender
spontaneity
locale
williamson
endeavour
Sicily
lurid
exquisitely
outstrip
tranquillity
soprano
fussy
subculture
wrestler
Sebastian
trinity
carey
undertaker
tweak
accelerating
embedded
hitter
air conditioner
furrow
burgess
simulator
crystallize
pacifist
interchangeable
contaminant
Fiat
magnification
effortless
looming
draught
Lisbon
nutritious
Ferdinand
cylindrical
savagely
thee
printout
oar
knockout
porridge
valerie
greenery
cobra
Flanders
middleton
tai chi
lynch
squire
Joshua
mercenary
maniac
buttocks
childless
motorbike
passively
shrapnel
seamless
Audrey
perspiration
unimaginable
brood
Telford
oatmeal
Boeing
bohemian
Augustus
bran
storefront
disgraceful
consonant
inkling
conciliatory
diaphragm
stuffy
Martian
grange
finch
placate
Zurich
pulmonary
resumption
poplar
miscellaneous
parenthood
illusory
Townsend
Sinclair
reciprocate
Howell
alcove
nomad
patently
onstage
issue an invoice
coyote
hoarse
panther
reprisal
mash
popcorn
coaster
abiding
reigning
conrad
eggplant
graphically
grouse
psychotic
levi
Hawkins
ferocity
Siberia
proficient
plush
arbitrarily
embroil
edgy
democratically
widower
flooring
acquiesce
remuneration
fetus
censure
insolvency
affront
Moroccan
policymaker
regenerate
litany
eccentricity
redistribute
montreal
blacken
broach
eminently
unifying
consignment
inverness
archway
heartfelt
aggregation
elvis
philharmonic
Cadbury
feverish
CONWAY
trespass
disillusionment
Antony
disprove
residency
rest assured
beatrice
archetypal
Esther
marketable
proffer
misplaced
tiled
anguished
diego
Baltic
stash
Toyota
brook
Morley
sonic
delinquent
seniority
octave
epitome
hanson
phantom
fang
caucus
adoptive
ascending
watkins
Patterson
Satanic
simplification
allegory
purposely
Mozambique
reciprocity
HAL
robotic
Austen
nah
battleground
subtitle
amplification
Lear
harley
gent
fanatical
hairstyle
Felix
proletariat
tiptoe
howling
incongruous
fortified
malaise
abundantly
deceit
virginity
polymerase
interrelated
Watford
bequest
caliber
acidity
drawl
anarchist
Bangkok
concoct
crucifix
Ernst
insatiable
dynamite
storyteller
snuggle
incredulous
shortstop
unscrupulous
florist
quash
Barlow
indiscriminate
Saxon
sensuous
boyhood
Hercules
propulsion
illustrious
southeastern
topaz
limo
Currie
faucet
compensatory
Elizabethan
morphine
gymnastics
transformer
Detroit
canister
Whitbread
illuminated
Satan
directional
camaraderie
shambles
individualistic
orgy
forebear
extant
decry
Roosevelt
submerged
interdependent
retardation
reasonableness
sheikh
jetty
forefinger
lineup
Thai
unauthorized
chamberlain
improperly
animate
sordid
counterproductive
gibbs
warp
coveted
Barnet
underwriter
untidy
catalytic
abreast
blackberry
Peking
vortex
politburo
hubert
facsimile
tuft
revolutionize
monotonous
Ryder
undisclosed
arable
liturgical
expound
misdemeanor
mod
inferiority
poacher
powerhouse
sinus
Johannesburg
madden
Honda
louse
Macbeth
concurrently
antithesis
garner
separatist
stephanie
utilization
mantra
configure
gaudy
indignity
fissure
outfielder
canary
muriel
clam
ominously
calamity
interlude
abrasive
spoonful
posterity
sculpt
shaun
Simmons
Mackay
Nepal
Buchanan
wart
isabella
attrition
glenn
Castro
winnie
tortilla
intelligentsia
elaborately
Pilkington
bequeath
Armenian
congenial
patchy
Ghana
splendor
Brady
mascara
Aristotle
distasteful
high-powered
astonish
Mandarin
haunted
Lennox
lightness
pallet
fruition
Chernobyl
placard
snip
callous
payout
harem
wolfgang
skater
snout
forgo
oscillation
peculiarity
anglo
Venezuela
Angola
reverberate
procrastination
archipelago
bough
categorically
profusion
oops
hypnotic
regrettably
narration
Jose
holler
PE class
PE teacher
weir
elk
Goodwin
raven
ethel
pantomime
belatedly
nonfiction
permanence
chum
adjourn until
Whitby
frock
plod
pee
storytelling
joey
grated
justly
slater
reshuffle
Engel
textured
Liam
pretentious
Mikhail
equivalence
captivate
craftsmanship
decoy
Gallagher
Swiss
pertain
liberally
jasper
wistfully
Carrington
chimp
expertly
cheeky
tingle
magnus
admonish
utensil
Helmut
hilly
Ayr
flawless
Munro
janice
calder
predetermined
blockage
democratization
incoherent
FRANKS
shaggy
undisputed
garry
hedgehog
stumbling
moot
Eucharist
inflexible
fibrosis
crosby
diocesan
aforementioned
maud
Tessa
sophia
Shannon
commemorative
Madeira
Tanzania
soluble
astound
Uruguay
Easter
detest
mariner
epistemological
dunlop
bereft
Celtic
gimmick
inanimate
concomitant
khan
Nordic
fleshy
dealership
Selby
nell
Bragg
throbbing
astray
lyle
cower
felicity
secretarial
nook
bayonet
heartily
structurally
Islamist
contra
stipulation
autocratic
dialectic
rectory
PVC
Prussia
penalize
medallion
coalesce
derail
phosphorus
absurdly
Wedgwood
godfather
galway
actuality
righteousness
Hassan
saunter
Abingdon
accountancy
leopold
Menzies
passivity
Isobel
reverie
carla
Burrows
incontinence
taper
circumference
Puritan
refuel
Protestantism
optic
Zen
christen
Delors
mutiny
Namibia
scamper
judicious
infidelity
SGT
businesslike
deane
andean
extravagance
lug
frigid
pip
welding
regrettable
Venables
morphology
enforceable
tsunami
cistern
panoramic
Slovenia
Ayrshire
altruism
Philippa
flounder
oversized
spherical
OPEC
beaver
urchin
purist
byte
Moran
encryption
insurgency
debit
Mosley
earthy
nebula
rebuke
debatable
Rab
courtier
Sartre
Serb
detractor
Hendry
overgrown
Azerbaijan
rufus
potion
gaunt
coy
delaney
amends
interminable
Wexford
gauntlet
Keegan
unattended
woody
reconstitute
segregated
crag
billionaire
technicality
Phoebe
Olivetti
frailty
realignment
midweek
springboard
camille
enthuse
tess
diarrhoea
dilution
whimper
captor
bridal
Fairfax
shard
encroachment
assail
inexperience
mildred
stammer
Dustin
botanist
barometer
prospectus
ana
stub
unbalanced
religiously
compliant
Maisie
LSD
inaccuracy
yardstick
immobile
valiant
Carboniferous
Motorola
an aging population
academia
morsel
Masai
causation
upsurge
Fujitsu
Sudanese
caro
trappings
Lennie
genteel
allay
MAS
jed
uncertainly
yuan
leach
aquifer
dingy
fatten
Algerian
Cleo
kenyan
diagonally
Romanov
achievable
lymph
purification
Noriega
thorny
discerning
echelon
Urquhart
dogmatic
pernicious
slowdown
sedan
fervor
browser
Kasparov
Mahmoud
kirov
siberian
anselm
paige
banal
SQL
starboard
detonate
Elinor
dreamy
boro
Karpov
involuntarily
slimy
childlike
conspirator
exiled
Quigley
ember
roughly speaking
indeterminate
matt
lichen
pelvic
grubby
Wa
consul
minefield
homecoming
bailiff
ineffectual
canonical
wiper
Flavia
tact
exhortation
unconcerned
skillet
distil
Theodora
fleck
Pentium
enunciate
untold
Stoddard
dependable
evasive
ewe
mastermind
Nicolo
bewilderment
defries
eave
bridle
hereby
inpatient
grub
Fabia
institutionalize
rescind
insecticide
lenient
Eline
contemptuous
scanning
ambient
preschooler
severance
nymph
bathing
grievous
pivot
fowl
habitually
tearful
slime
gape
wondrous
husky
sardine
giddy
childbearing
antagonistic
engross
skew
friendliness
beret
mammalian
gal
phoneme
sickle
admirably
balk
preponderance
incinerator
materially
tiresome
fervently
mixed
cognition
evaporation
apparition
bookshelf
gash
celibacy
everlasting
roofing
Keynesian
biotech
internalize
underwriting
testimonial
dissenter
emigrant
upshot
anathema
humankind
depose
singularly
absolve
bogey
influenza
popularly
stairwell
infiltration
crudely
switchboard
lymphocyte
viola
antioxidant
mercifully
mitigation
shyly
responsibly
throb
raucous
etching
polyp
surmise
be evenly distributed
sharpness
incarcerate
justifiably
smashing
colored
domesticated
grimy
outwards
storey
retainer
domestically
outwardly
desolation
antler
preamble
steamy
consumerism
cavernous
issuer
contemplative
tenderly
cosy
finesse
contaminated water
underdog
sunflower
insurrection
mousse
articulated
humanist
binge
grandpa
steely
hippie
preposterous
inactivity
figurative
decomposition
facilitator
repent
gravitate
sightseeing
armour
elucidate
creatively
illogical
shellfish
revitalize
geriatric
executor
naturalistic
droop
extricate
rework
potter
attune
octopus
barker
antipathy
whirlpool
inquisitive
coincidentally
boo
denunciation
antelope
infertility
waxed
colt
nominally
schematic
tumultuous
Braille
satirical
restate
tarnish
belated
exasperate
lodging
pertaining
rapper
minuscule
whence
puffy
breakup
foal
inexorable
mull
amorphous
carelessly
stave
funky
amply
copious
unsolved
underwrite
restitution
ventilator
grille
dishonesty
glassy
putative
ketchup
arcane
subdivide
publicist
morgue
analogue
overdraft
gable
supremely
falsify
battleship
pare
polluter
ablaze
magically
lavishly
recalcitrant
hiccup
nope
scented
pester
fanfare
bubbling
dosage
pissed
bruising
sidestep
outgrow
federalism
remodel
acquiescence
homogeneity
unproductive
commonsense
subversion
countenance
recollect
exuberance
fife
pollster
humanism
interlocking
logistical
uncomplicated
canine
curate
namesake
dispenser
apocalyptic
roadblock
reminisce
nascent
inflow
polity
reprieve
mackerel
pricey
secession
unmistakably
glorify
incipient
revamp
knickers
obnoxious
overseer
tightening
sternly
takeaway
civility
fiesta
shrivel
amputation
forged
crusty
rupture
scholastic
orally
get a refund
affliction
illustrative
rancher
implausible
summertime
recklessly
hypocrite
inflame
unreasonably
shutdown
conveyor
intelligible
dainty
stripper
rationing
incubation
unhelpful
hopper
converter
foreboding
acronym
hypocritical
replete
erstwhile
intensively
fleece
adrenaline
terminus
oi
roasting
banter
concussion
outlive
uproot
fathom
reggae
crucify
stereotyped
horrid
cloning
Rottweiler
indecision
alkaline
colonization
aria
ascendancy
mire
decimate
thrush
crazed
maturation
parasitic
populous
downgrade
postponement
grinder
dearth
dour
Bulgarian
enchanting
diligently
unwritten
spruce
genial
carnivore
agonizing
kinetic
muddle
alarmingly
painless
traditionalist
adjudication
radish
unethical
diligent
ethnically
authorized
mismatch
unsteady
multiplier
emotive
modulate
accede
trivia
quintessential
tonal
cauldron
disorderly
technologically
crony
harrow
stereotypical
cartoonist
incision
Piccadilly
terrorize
deviance
constipation
applicability
virtuoso
offshoot
concentric
mysticism
treachery
eloquently
northeastern
sustenance
rationalization
tombstone
laborious
enviable
gist
piracy
geranium
putter
grapefruit
methodically
weeping
incarceration
pretense
preparedness
condolence
Stein
weariness
inadequately
kosher
epidemiology
titanium
photocopy
inverse
douse
garb
provenance
integer
stardom
marginalize
sedentary
authorship
acreage
cranberry
importation
nay
cautionary
acupuncture
sensuality
upkeep
loathing
perestroika
sonar
ombudsman
resettlement
chisel
mathematically
faraway
penance
spiky
forte
antecedent
conclusively
supposition
clot
reversible
conceptualize
entropy
manly
proviso
habitation
symmetric
starch
localized
cornish
diminutive
oncoming
cadence
collagen
hacker
osteoporosis
mannerism
sparsely
Romanesque
kilo
cambodian
flak
haunting
thermostat
resale
calculus
quip
undeveloped
universality
undervalue
exhale
bravado
quadrant
allure
aghast
legitimize
accordance
fundamentalism
antiquated
holiness
mountainside
emeritus
shortcut
catapult
silt
disillusioned
adobe
ABS
sprinter
excruciating
insomnia
bartender
personify
transcendent
operatic
allowable
marketer
roe
legalize
mythic
futuristic
drowsy
flail
forsake
ruthlessly
catwalk
demented
informer
wheelbarrow
Koran
psychotherapy
giver
handlebar
wrongful
defraud
buttress
deride
scorpion
stanza
vignette
functionally
tacky
granule
snowflake
poisoned
reproach
flashback
chieftain
tiredness
gouge
roomy
medley
scrawl
artistry
dispersion
believable
impressively
electrically
victimize
impassioned
Haitian
epitomize
caper
antagonist
malevolent
slalom
airtight
destabilize
viscount
unchanging
dotted
polio
hearsay
disengage
sectional
reformist
foolishly
crafty
spooky
hypnosis
resourceful
composting
hilt
implore
cobbler
morphological
parry
goblet
bard
predate
pursuer
unrelenting
misplace
hospitable
shipbuilding
springtime
hilltop
trilogy
abortive
standardize
cutlery
cockroach
shunt
carelessness
unaccustomed
householder
whimsical
comprehensible
organist
meteorological
Freudian
stakeholder
subcontractor
paddock
glossary
quad
tiller
duchy
cypress
snowball
creepy
goad
dustbin
nutmeg
polarize
tanned
inequity
chateau
crossover
pennant
anonymously
dowry
Trafalgar
airwaves
exemplar
methodical
lodgings
veal
vertebra
comical
hark
baboon
inaction
transplantation
microcosm
flout
executioner
parapet
protectionism
rebuff
epithelial
digger
ipod
tot
tenacity
sieve
hunk
antisocial
dropout
situational
sheaf
vernacular
juxtapose
innuendo
disinfectant
dripping
despairing
hindrance
turquoise
empress
fruity
sweetie
matchup
unregulated
restroom
loner
brine
brigadier
intercom
drunkenness
standby
dispersed
snuff
measles
regroup
cordless
dysfunctional
presupposition
poly
nimble
ether
stead
objector
elation
illuminating
swipe
duodenal
frill
fungal
tireless
paddington
inter
Papacy
virulent
slur
disrespect
skylight
finalize
tactile
contraption
deft
Capitol
mortuary
recrimination
garrison
smashed
discouraging
migratory
prism
rowdy
unoccupied
permissive
epithet
interstate
herein
viciously
rekindle
Nicaraguan
participatory
theorize
violinist
cyberspace
conundrum
bouncer
ruddy
squirt
overworked
gunpowder
dungeon
wallow
outpouring
wisp
muddled
appellant
wafer
Bolshevik
unfairness
sprinkler
mega
concoction
rivet
stimulant
invincible
disclaimer
cinematic
Malaysian
spurt
livery
unimpressed
palatable
merrily
reschedule
cordial
Gaelic
schoolmaster
bawl
cyclic
imperialist
shuttered
fiduciary
inexplicably
homestead
cartilage
wiry
wavy
firmness
philosophically
unremarkable
medalist
extremism
pulsar
clipboard
mutilated
lazily
loin
adrenalin
blight
unprofitable
emblazon
navel
ox
thatched
varsity
sweeten
Sandinista
adaptability
Stockholm
camden
assertiveness
euphemism
cleanup
pout
typology
commendable
counterpoint
elliptical
unjustified
windshield
chubby
squalid
unhappily
quarantine
paraphernalia
Dell
dimensional
three-dimensional
fortification
peruse
nexus
stratosphere
impunity
tumbler
newsroom
reek
cameo
plumage
magnetism
eastward
testosterone
preconception
unconnected
navajo
tint
belch
formalize
wrest
blip
mascot
plop
cobble
perjury
enslave
caustic
stabilization
whittle
junkie
wacky
dialectical
foundry
denigrate
primordial
hinterland
disagreeable
inspectorate
angst
Darwinian
quadruple
epidemiological
bipolar
tartan
fielder
zipper
penicillin
impressionist
tenacious
Pennsylvania
calibration
barman
tantamount
junta
talon
shire
mulch
y'all
sadistic
emergent
gladstone
legging
hesitantly
encouraging
Panamanian
workmanship
brit
impurity
romanticism
cobweb
microbe
bullpen
tome
supernova
urinary
watchman
lovable
convection
amphibian
awry
enrol in a course
practise calligraphy
carbonate
aerobics
nonstick
bemoan
transfix
mucus
petitioner
onus
philanthropist
barb
cocky
thoroughfare
intrepid
interrelationship
finder
alderman
Hayes
savagery
Odyssey
chili
exonerate
kiwi
office automation
gentleness
deliverance
buildup
countdown
breech
unspeakable
sawdust
pleat
Bourbon
deli
mesmerize
rambling
alluring
squalor
immaterial
axiom
condensed
sapphire
sardonic
counterterrorism
profitably
escalator
meningitis
gamut
bridesmaid
marquis
relent
belie
confrontational
statistician
polishing
marcher
recreate
martyrdom
fragmentary
subconscious
metamorphosis
laud
snub
perplex
SAC
elated
tango
blistering
unmoved
Chad
goddamn
bison
bode
cocoon
primeval
remittance
sesame
drowning
heirloom
disobey
completeness
transpose
implacable
subsystem
fudge
clumsily
proportionately
codify
enchanted
dismantling
voluminous
deformity
trepidation
distinguishable
renege
bisexual
pander
northward
prank
clamor
epistemology
nationalistic
worksheet
salutary
cataract
restraining
calming
wanderer
doris
calibrate
wheeze
endoscopy
inflatable
nonexistent
edict
inorganic
heartbreaking
croak
celebratory
flotation
carnation
flattery
reread
Eton
balm
Nile
glistening
yew
heterogeneity
manifestly
enormity
barter
thence
fraternal
fiance
sociable
accuser
piecemeal
confessional
emulation
brazen
extortion
macabre
hiatus
luscious
comprehensively
conveyance
jingle
prodigy
biochemistry
intolerant
spout
anesthesia
stafford
Kingsley
trundle
compatriot
rotating
enchantment
avenge
ecologically
marilyn
sunscreen
epilepsy
slowness
reassessment
maroon
forested
motoring
meaty
depositor
unnaturally
Afghan
qualitatively
retrain
parched
hammersmith
intergovernmental
pail
skinner
nova
undetected
heartbreak
unanimity
supplemental
remit
Thorpe
amalgamation
sulk
cowardly
expedient
bigotry
fantasize
eternally
doctrinal
wilde
dorm
misread
Ottoman
bream
flog
unionism
EMU
seedy
hoot
dispensation
launder
visor
whipped
foursome
furtive
a logistics company
quail
Gardner
overcrowd
adage
plural
turnip
sundry
confidant
dizziness
eerily
faceless
conceptually
clique
predisposition
alphabetical
malfunction
molar
insufficiently
giveaway
outlandish
equatorial
horsepower
rickety
directorate
precocious
nash
linoleum
silken
modality
psychosocial
informational
renegade
uppermost
jogging
unsympathetic
seagull
eavesdrop
Brittany
enticing
biceps
partake
affix
extravaganza
consummate
loll
yearbook
headset
panacea
buoy
balding
hateful
foregoing
Manila
spleen
fragility
Kohl
masquerade
belittle
unfurl
militancy
Bosnian
singly
pelt
predictability
campground
fennel
infarction
altruistic
firepower
abnormally
graciously
stat
nudity
commoner
hurtful
recast
reassemble
unstoppable
swathe
congregational
slumber
sortie
custodial
condescending
figurine
obtainable
alder
contributory
chronicler
dehydration
Apollo
foreshadow
bushy
annihilation
leaky
lanky
nome
sketchy
jasmine
ineligible
oscillate
backwater
negotiable
deceptively
dizzying
Naples
unfavorable
encore
perfectionist
disbelieve
piazza
prologue
consequential
starkly
sacrificial
uneducated
purveyor
untrained
obviate
unsightly
burnout
covet
Fitzgerald
paltry
saxophone
buoyancy
enumerate
penthouse
waffle
valet
artichoke
reliever
kickoff
delightfully
conical
buttock
Portland
catchment
dugout
unassuming
someplace
severed
confluence
indelible
insurmountable
marlborough
segmentation
desertion
dumbbell
ballast
zenith
renegotiate
enquirer
observant
heiress
curt
cystic
revolting
splatter
rampage
pothole
paraffin
triad
deluge
writhe
masterful
interject
jettison
jihad
pearl
supercomputer
goodman
jumbo
proportionate
gaily
puzzlement
nautical
rucksack
optimize
cleanly
possessive
valuables
Flemish
forestall
torpedo
swirling
yoke
unfettered
lipid
blasphemy
recruiter
amnesia
Trojan
outpace
thyroid
peregrine
boisterous
bereaved
undercurrent
maximal
rune
unwieldy
spectre
panelist
salaried
decompose
Copenhagen
stucco
repulsive
motley
menstrual
jokingly
hallowed
soy sauce
itinerant
bondage
scallop
recuperate
panties
absenteeism
discontinuity
riley
pedagogical
elton
wistful
downpour
Stalinist
mainline
admonition
demarcation
Horace
Bartholomew
monotony
unending
berate
there is
my name is
class is over
metaphorically
elective course
bubbly
endearing
godmother
inappropriately
annal
stockpile
bottleneck
Harrod
GATWICK
millet
Diaspora
freighter
drapery
firth
roost
suction
slacken
unintentionally
polarity
troublemaker
pharaoh
baritone
eventuality
philanthropy
atypical
laurence
scalpel
gleefully
swish
partridge
demonic
categorical
victimization
Athenian
phobia
Dallas
splendidly
hulk
belligerent
acne
sojourn
Lambeth
incompatibility
a student dormitory
abject
Calcutta
negation
Sabbath
outperform
archival
frenetic
donovan
waltz
teasing
Columbus
destitute
languid
leeway
spar
Hawaii
fickle
minder
overhanging
Noah
zombie
nondescript
Oswald
byron
accordion
Alistair
sultry
zealous
berwick
snippet
annihilate
constrict
sabbatical
blower
aficionado
searcher
rightfully
poodle
impropriety
chagrin
payne
abhor
scooter
misrepresent
carpeting
vociferous
sarcastically
unforgiving
char
comfy
puny
blooming
hairline
aesthetically
Carolina
unsolicited
chastise
toaster
Dalton
cashmere
reclamation
citadel
Alastair
exhilaration
interconnection
abolitionist
swimsuit
ingest
nutritionist
snowfall
skyrocket
biomedical
unmanned
snare
cumberland
jeer
criminality
Romeo
caddie
mottled
crotch
inconsequential
scaffold
MC
philanthropic
unambiguously
alaskan
shimmer
abbreviation
veranda
husk
senile
dupe
Samaritan
perpendicular
actuary
urinate
adoration
disentangle
Lorraine
swastika
greyhound
Britannia
townspeople
felon
tarp
scrambled
pancreas
pseudonym
generational
healthful
crescendo
depleted
playfully
snooker
snowstorm
pluralistic
exalted
sherwood
galactic
ALF
disservice
infallible
mauve
skewer
taxonomy
doomed
Alaska
indie
stoppage
minnow
exorbitant
toughen
crunchy
rubric
goodies
bodice
associative
chalet
Bordeaux
overdrive
appreciable
anoint
Henri
sweeper
precariously
Holocaust
minimally
ethereal
freckle
salesperson
tawny
photosynthesis
grisly
lionel
MAG
signpost
classically
jaded
intensification
concourse
haggle
aggravation
Webster
dazed
gratuitous
Burgundy
watts
mightily
commemoration
hundredth
liberated
slouch
ugliness
ruse
kayak
mournful
hearer
layoff
andrea
intoxicate
torrential
jerky
incessantly
interstellar
wearer
occult
popularize
paucity
astounding
invertebrate
cuddly
amended
Denise
BS
rosette
slog
libertarian
thumbnail
audacity
plotter
nonproliferation
vestibule
rosary
Rhine
errant
Admiralty
volt
crucifixion
mel
coolness
psychosis
liquidate
cinder
tern
synod
barrow
Ealing
frosted
smirk
eloquence
expressionless
RA
unfulfilled
ATM
Suez
priory
geneticist
cozy
adversarial
Monte
gruff
vertebrate
spotless
expectant
irate
roving
ex
retiree
nutshell
entanglement
bronchitis
Plato
mooring
amputate
determinism
phonetic
uninterested
scone
playback
buzzer
moisten
palsy
convulsion
reticent
seclusion
frightful
conscription
Woolf
intone
commensurate
disaffected
appendage
squabble
weston
movable
affable
Argyll
hushed
nullify
definitively
audacious
prudential
Greenland
decrepit
granddad
disincentive
foreword
knox
unbiased
woefully
slat
talker
clarence
apologetically
kindle
inflamed
spinster
meddle
amicable
semi
cornfield
mailbox
fidget
consort
cowardice
removable
gauze
reborn
predominance
playmate
gusto
ode
Theresa
mediocrity
Everest
impassive
mirage
rousing
gridlock
deformation
latex
Spartan
environs
surreptitiously
Newbury
shaker
Clayton
mistreat
neurosis
dramatize
buzzing
apportion
recline
invocation
matrimonial
incurable
salami
internment
laughable
upstart
Barbados
pocketbook
liqueur
vindication
Augustine
stutter
mime
gestation
synergy
countertop
ovary
ANOVA
frieze
finality
boundless
assuage
rambler
sanguine
adorable
shameless
Wallis
willy
millimeter
Vancouver
colonize
despicable
craggy
unannounced
immorality
hemp
sigma
caviar
shoddy
continuance
vocalist
garish
appall
aphid
pulley
combative
gloved
untenable
iteration
energize
siphon
cooke
rapture
anaesthetic
antics
ethically
numerically
dynamism
emissary
nan
opportunistic
dun
protege
Balkan
rant
flirtation
impel
stunted
kerry
grader
Hutton
ax
ramble
hayward
churchman
coldness
holster
opulent
amalgam
sparingly
corrosive
kingfisher
conscript
originator
wayside
kurt
mountaineering
newfound
alumnus
superstore
withering
oftentimes
falsehood
tyler
radon
chaplin
revisionist
diaper
merciless
totter
showbiz
remoteness
septic
ramshackle
outmoded
Stephens
hume
dandy
Crewe
flushed
demeaning
breathlessly
zap
squeaky
degeneration
comp
Taunton
defamation
maim
cheetah
corduroy
recitation
loath
unyielding
idealized
galvanize
Mussolini
Franz
Dylan
innermost
derivation
touchy
undiscovered
delude
zealot
Ruskin
buzzard
decimal
hamster
bombshell
draconian
daphne
intelligently
carole
starling
recoverable
Callaghan
strangeness
canoeing
Jupiter
patronize
tirade
womanhood
refurbishment
Maine
glower
rampart
undaunted
underdeveloped
foolishness
rumbling
tepid
parlance
Suzanne
harmonize
riveting
seymour
incandescent
suppressed
earshot
NED
deplorable
Caucasian
Olympia
hampton
peacekeeper
spotty
awning
parkland
fertilize
piggy
centralization
Boyle
perplexing
nugget
succulent
tribulation
melodramatic
ontario
grandstand
Napoleonic
musty
grapevine
pitt
nucleotide
forego
kerosene
abstention
Radcliffe
langley
fabled
mythological
smudge
Thorne
obstructive
cavalier
prenatal
postscript
paternity
dominic
Amazon
behest
Beaumont
peroxide
holt
botany
speckled
capricious
herbicide
exalt
sporty
stereotyping
meyer
Bromley
encampment
Beckett
huff
lombard
hyperbole
vertigo
FBI
circuitry
becker
claustrophobic
Nissan
mutilation
walkman
mirth
stalwart
crepe
manicured
progeny
curd
brig
tucker
Docklands
regimental
miriam
ABC
indulgent
downsize
vigilante
deafness
gearbox
hoe
dunbar
Istanbul
pecan
seville
electrify
Aaron
refrigeration
tinted
starry
jules
duress
principled
hiker
insoluble
Hartley
append
lilac
Atlanta
unbridled
FM
umbilical
parliamentarian
norris
truffle
Hale
logistic
Connolly
scuba
insensitivity
irrevocably
tote
derogatory
randall
invert
Porsche
feathered
phillip
Hutchinson
Albans
mercantile
teeming
newsprint
uncharted
Newark
slough
restlessness
Carroll
circumscribe
reposition
bramble
chafe
turban
enmity
Jacqueline
dialysis
garter
oxidation
overpowering
Waugh
bottomless
fondle
baffling
spank
dissociate
obediently
anton
rouge
beryl
nobleman
blemish
suffuse
petticoat
radioactivity
troy
embattled
selfless
visceral
rowland
wickedness
inflection
fermentation
nationalization
justin
unconvincing
prohibitive
boldness
purr
greenish
Kremlin
lander
hammock
pummel
bullish
dashing
grainy
stuttgart
bernie
Uganda
harbinger
cadmium
sentimentality
Walters
winch
noose
Yvonne
attainable
thunderous
breezy
ballerina
carver
wimp
locust
pauper
unpredictability
phony
have a toothache
unexplored
harrowing
rebuttal
nomenclature
nonverbal
emulsion
inordinate
consecrate
withholding
babble
cornmeal
meekly
bovine
insinuate
improvised
DICKINSON
aggressiveness
irreverent
swagger
barnard
coexistence
wellness
sculptural
sapling
tirelessly
litigant
fetish
tempest
twofold
streamer
coloring
klein
Forbes
diminution
dollop
interrogator
quandary
capacitor
Utopia
mussel
twinge
uninformed
conciliation
reassuringly
glut
uncontrollably
terse
Larkin
Houghton
lob
chandler
unsettled
work as an intern
disallow
Bradshaw
Milne
afterlife
helena
scab
cad
tasteful
irritant
heartache
Ivor
riverbank
scavenger
Constantine
platonic
downplay
corset
Orwell
Slovak
frigate
guarantor
compressor
joist
Southport
tuxedo
beau
genealogy
scallions
heinous
fortitude
counterbalance
bygone
disposed
silica
ouch
multivariate
BC
archetype
squawk
infest
transcendental
superstructure
cremation
renunciation
Rousseau
afoot
ointment
materialistic
cacophony
Albion
capitulate
stipend
heartless
vouch
helpfully
psychotherapist
brett
seethe
mystify
steadfastly
lair
bathtub
impartiality
profusely
McKenzie
chastity
grating
misjudge
indiscriminately
gail
fulfillment
Buxton
Allison
Schofield
frond
vex
Holloway
tasteless
spam
Attlee
rasp
instantaneously
entwine
Damascus
chameleon
nectar
snob
blindfold
blurred
gratify
insulated
acumen
hermit
interventionist
introspection
unsecured
childcare
modulus
Atkins
multiculturalism
amish
questioner
spence
logger
overhang
Buckley
crass
prioritize
irritated
gnarled
chug
Kitty
vanessa
stubby
gogh
sodden
Beveridge
wyatt
caramel
cranky
underpinning
Philippe
Archie
archivist
unplanned
penultimate
auspice
hurst
Crete
modulation
Malvern
evocation
excretion
artistically
ebony
promiscuous
toenail
gregarious
lawless
Trinidad
pantheon
Peugeot
Platt
NASA
enriched
Gardiner
Ethernet
vicky
Longman
Helsinki
uninsured
beaded
insolvent
steadfast
viscous
headdress
mutton
causality
candlestick
passer
requiem
drool
boomer
ventral
gingerbread
compositional
bushel
enchant
surcharge
miscalculation
reticence
MAO
successively
Leyland
Bingham
nirvana
nationalized
maestro
wholeness
Floyd
processed food
quebec
cheesecake
Horton
oriented
idealist
peacekeeping
misinformation
wrecked
postoperative
festoon
pathos
casey
scrabble
unsold
hawthorn
proletarian
dank
Madge
organically
reputedly
Wilton
illiteracy
Londonderry
vindictive
choreography
temperamental
lizzie
euthanasia
conceptualization
ay
sweetener
talkative
sleazy
derision
Frankenstein
windswept
shiite
dissection
miniseries
sampler
decentralized
searchlight
Homer
startlingly
untested
Healey
Bolivia
typist
irwin
Vladimir
cask
Keating
Pickering
brainwash
beep
institutionalized
Abbott
sunlit
sammy
schmidt
admissible
headstone
dandelion
fiancee
polyethylene
elsie
standardization
Stroud
electrolyte
didactic
frugal
lubricant
ursula
shackle
Whitehouse
iodine
lacy
repaint
penelope
aural
anachronism
tectonic
divest
wick
incubator
anachronistic
meaningfully
skye
temperance
ail
awkwardness
uneasiness
wren
outlast
authoritarianism
Roberto
conceit
hooper
unharmed
bistro
snappy
standout
mermaid
annexation
checkbook
antiseptic
representational
kyle
incredulity
headmistress
Galileo
trucker
fairground
dryness
Germanic
Malawi
experiential
undertone
Nairobi
choppy
recklessness
kicker
merciful
Belgrade
ransack
germinate
transferable
whistling
Sadler
sympathizer
rica
reinstatement
monsoon
nonpartisan
grasshopper
tadpole
nothingness
ameliorate
posse
freestyle
criminology
Sylvester
extracurricular
distinctively
federally
randolph
Pringle
manuel
Lilley
bulldoze
Hirst
filly
smoothness
nolan
Coopers
venous
charade
forecaster
gwen
Georgina
rhododendron
disingenuous
highlander
coupe
salmonella
voracious
DSS
prescott
corny
spectroscopy
candor
jogger
muhammad
croon
wont
cob
Rushdie
payback
GM
disfigure
micky
Laing
Giovanni
industrious
Lorna
tightrope
coincidental
astrology
harrier
stacked
Latvia
newscast
endear
mona
anthrax
chivalry
aegis
frontline
nellie
Aylesbury
stile
adamantly
Jarvis
wispy
lathe
incineration
marianne
submissive
nicety
decorum
invisibility
Hewitt
defensible
mead
McLean
HORNE
unholy
Fiji
answerable
predilection
balmy
an illustrated book
asymmetrical
tightness
mausoleum
Rembrandt
preventable
Bucharest
parenthesis
treble
robins
rapt
Zoe
redraw
garrett
guillotine
curling
burdensome
tripartite
overjoyed
microscopy
totem
personification
Berger
haynes
stefan
blanch
repugnant
Johnstone
materialist
underpants
Antarctica
angelic
Napier
verity
abdul
docile
jessie
wily
preservative
mutate
sup
Samantha
beater
klaus
dilate
commandeer
cog
healthcare
unopened
scuffle
surety
keel
firsthand
upturn
multi
impedance
hodge
Eisenhower
luis
disembark
determinedly
untapped
patronizing
minimalist
connie
contrived
calorie
Farnham
EDNA
anchorage
energetically
insular
hysterically
unintentional
louisa
ES
joiner
afresh
grime
courtly
handiwork
unquestioned
slaughterhouse
untimely
centrist
Lockerbie
accredit
numbness
orator
introspective
laureate
Filipino
Saatchi
waken
disenchanted
motivator
hogan
iconography
needlessly
indistinct
Tyson
astride
officiate
unsettling
clockwork
yorks
Patel
Courtney
amalgamate
sicken
aimlessly
individualist
viennese
embellishment
polemic
forthwith
principality
Seoul
fishy
speedily
diplomatically
purported
untie
kendall
perceptible
AP
incendiary
fascinated
Persia
shoemaker
Gaza
chaser
truman
sledge
prentice
broadside
bandwidth
Estonia
Mowbray
grudging
uncharacteristically
Elisabeth
slurry
saffron
precipitous
Hatton
acquittal
decadent
unicorn
Guatemala
Constantinople
reseller
hijacker
dieter
reprocessing
greased
idiosyncrasy
lumbering
sear
denizen
irradiation
reincarnation
humbly
indignantly
grotto
barney
beehive
catechism
outrun
swat
malady
mete
adoring
flagrant
snipe
peeling
sporadically
replant
despondent
dexterity
blissful
portico
yuppie
doorman
grumpy
stylized
moron
rudely
whitaker
readjust
bloodless
unevenly
Salzburg
prosaic
Yemen
unrecognized
Whig
sherman
wilcox
subsist
dislocate
Cognac
flowery
Lima
ella
fluff
transverse
josh
rebut
rhetorically
repentance
crispy
tusk
Richie
equestrian
blithely
humanly
Sikh
unresponsive
pylon
alienated
outhouse
diversified
landless
undeterred
broadband
committal
Olivia
silverware
Chiswick
flotilla
ajar
blackbird
dictatorial
drooping
magma
Ibrahim
ascetic
fibrous
canny
Hennessy
fallow
romantically
hepatic
Asquith
Hitachi
unmatched
monde
stunningly
sonata
candidly
opine
kinsman
unconvinced
Punjab
forecasting
wager
effigy
intoxicating
fireball
contort
stilt
husbandry
craven
rippling
exterminate
Kashmir
bearable
chancery
oratory
Wickham
jukebox
rue
Denning
Ecuador
vita
perversion
undefeated
triplet
shanty
the spirit of teamwork
Armenia
halting
laudable
honored
Strachan
leper
sybil
sprinkling
succinct
ponytail
malleable
affiliated
Marcos
insulating
gemma
wastewater
summarily
fiberglass
markham
tacitly
obsessively
NAM
frothy
Michele
tumult
Easton
uncharacteristic
scraping
fixate
idleness
Charlemagne
peppermint
bulwark
contravene
outdo
woollen
incomparable
transporter
respiration
Skelton
travesty
bracken
puffing
bulldog
anvil
Khrushchev
indisputable
delirious
ingestion
Habsburg
evangelism
Marr
choreograph
brainchild
jittery
Seth
microbial
Bede
impeccably
bide
abysmal
blissfully
Naylor
marinade
inhospitable
Tehran
abdicate
Macedonia
ferment
CFO
knitter
feral
fortuitous
Kazakhstan
imprecise
Nietzsche
anemone
posthumous
Dyson
griffin
headlong
transcendence
preventative
revere
Foucault
Matisse
Ferranti
gatekeeper
eureka
millie
pessimist
misbehave
scrupulous
ire
goody
dammit
queasy
alertness
sidekick
throwback
repulse
templeton
shipwreck
daze
patter
unfaithful
Frome
residuals
josie
unseat
lingerie
Durkheim
Kabul
radiance
Arafat
pneumatic
inquisition
AV
snugly
potty
tec
hypothermia
Selkirk
discriminating
pragmatist
paragon
LIZA
pacify
holman
folio
ticking
water the flowers
gloat
artful
macro
repellent
deductible
Havel
breather
restlessly
sandbag
unconditionally
Dorothea
cray
amorous
Digby
Niall
overbearing
gong
rainstorm
senna
sagging
android
arguable
idiotic
oppressor
musket
Mandeville
merging
rabid
solidity
Dorian
Woolley
rhubarb
arbitrage
ley
revived
frau
unkempt
Magee
partisanship
laundering
Garvey
resuscitate
staid
Malik
oft
indentation
marigold
hash
COMPAQ
fertilization
benevolence
vengeful
spraying
Caspar
hospitalize
soapy
menial
danzig
full-blown
Passover
RO
windowless
prost
jeweler
brainstorm
tad
demote
disjointed
Bundestag
steeple
perfunctory
impeach
AIX
spying
Lucien
Cossack
rejuvenate
midwestern
whet
campfire
geometrical
pic
minutia
Braque
funk
wordperfect
skimpy
tic
euphoric
lakeside
Tolkien
wader
ideologue
braided
payload
Willi
abut
televise
noreen
indiscretion
approvingly
quagmire
ari
Edie
undoubted
defector
dinah
methyl
smock
bobbie
vaccinate
Milburn
cranny
Audubon
beaker
Kosovo
criminally
microchip
mercilessly
jaunt
Shamir
unzip
jubilant
deliciously
DJ
strenuously
confiscation
facile
impersonate
niki
rhythmically
czar
cyst
Cassie
Sylvie
sedate
overcast
unaided
Aquino
hank
Irina
decadence
premonition
mamma
penniless
scrupulously
hatchet
laziness
elise
tumbling
regress
Renwick
uninhabited
touchstone
caster
retrospectively
Bowe
ceaseless
clipper
tod
jackpot
unattainable
schism
lieu
Unisys
cheerleader
resettle
attractively
compendium
incapacity
atrocious
balsamic
gunpoint
featureless
substandard
ostrich
wintry
precipice
brevity
unpretentious
magnificently
aggie
fizzle
quench
ilk
Karajan
raze
Whitlock
infatuation
sheepishly
synchronize
delectable
reservist
Franca
coinage
twine
disgraced
categorization
disparaging
randy
precautionary
coca
leech
castigate
attentively
Lachlan
powerlessness
transitory
concealment
hernia
heretic
superhuman
mannequin
arthritic
highness
Informix
collate
convoluted
expletive
luminary
dissenting
TABITHA
botanic
unknowingly
incapacitate
vendetta
bulkhead
inculcate
apocalypse
myocardial
covertly
Crilly
epithelium
Nez
regale
Bodie
cose
earthworm
battering
sybase
restful
Culley
pelican
Lorton
transgenic
reprehensible
extraneous
epitaph
gargantuan
dutiful
manville
teak
Emmie
percentile
unwitting
roundly
smattering
velvety
infertile
receptacle
unobtrusive
uneventful
whoop
dermatologist
gambit
Ianthe
pomp
iridescent
blueberry
breadwinner
faltering
inscrutable
dreadfully
binocular
disrespectful
unjustly
tactful
Fanny
deleterious
irrevocable
promiscuity
globular
hegemonic
keystone
demoralize
veracity
Mormon
ness
deathbed
suburbia
checker
marmalade
haphazardly
redden
stopper
girth
invigorating
acrid
intricately
restaurateur
paramedic
sideshow
behead
spaniel
synapse
preconceived
perilously
antagonize
unwavering
lite
ayatollah
Westerner
feller
imperceptible
inhalation
competitively
permutation
gory
ponderous
gloriously
trusty
stagnate
snowmobile
heartbroken
boarder
atrium
embolden
feathery
fro
skillfully
waddle
sizzle
unrestrained
rile
lacquer
flue
yellowish
unmask
resound
alchemy
centralize
normalize
serf
subconsciously
Tribune
magnifying
galore
freehold
protectionist
celibate
sod
shoplifting
kaleidoscope
turntable
encrust
disparage
nifty
storeroom
averse
Bologna
disembodied
alkali
nightingale
sedative
fastener
deodorant
nemesis
outsource
azalea
apathetic
unsubstantiated
duster
forefather
disown
aggravated
visualization
unanticipated
trellis
stampede
fastidious
heartening
expo
directness
imperceptibly
tribesman
impregnate
evince
thesaurus
vehement
minstrel
retard
cannibal
weasel
bedevil
raindrop
sidle
navigational
eminence
mulberry
millisecond
commonality
aft
monolith
jurisprudence
subsidence
surly
Nazism
auspicious
lard
jiggle
trawler
Neolithic
immutable
airspace
Apache
spender
licensee
backtrack
storehouse
pager
kindred
Guatemalan
Franciscan
variegated
geophysical
unaltered
cloister
adulation
irreplaceable
jovial
deferential
cajole
dapper
resection
silo
outwit
kingship
intercontinental
modicum
tortuous
venezuelan
infestation
undemocratic
buster
redhead
detritus
immigrate
harshness
serviceable
cauliflower
scavenge
crewman
fanaticism
slosh
pied
discredited
patriarchy
resell
abrasion
tequila
atonement
prefix
unpopularity
allele
omnibus
exclusivity
renown
indestructible
domesticity
unwrapped
statehood
panicky
obliquely
expediency
headman
posterior
playboy
savvy
vilify
godsend
matinee
stewardess
spindle
scoreboard
threadbare
upstage
presage
rigging
retreating
stupidly
yelp
abatement
preen
persuasively
teacup
disenchantment
caribou
entrepreneurship
finisher
moorland
pique
contemptuously
gravestone
misnomer
magnolia
juggernaut
indigestion
hyperactive
cancerous
thatch
resplendent
picker
newness
sulphate
extinguisher
numeric
psychopath
unabated
accretion
allegorical
roulette
dynastic
unstructured
pushy
vastness
profane
inroad
plumb
rundown
headless
diabolical
causeway
antic
mesa
firefly
romp
earthenware
batty
distillery
rearrangement
machination
starlight
percolate
brunette
mortify
naively
bray
chromium
voluptuous
relativism
undefined
racetrack
syndicated
Hector
retriever
hereafter
approachable
regionally
unwashed
lithium
legible
radiological
southward
dyed
unwell
jaunty
nonsensical
venison
adjudicate
biosphere
basilica
stubbornness
loafer
dossier
technologist
governess
whitewash
weedy
maelstrom
livid
Icelandic
topless
shuffling
habitable
gullible
abbreviated
psychedelic
hellish
erroneously
plaintive
mandible
lithe
convex
scald
strapping
educationally
croissant
keyhole
redness
protestation
conspiratorial
blocker
sugary
toleration
birthright
nebulous
yawning
accost
fab
drudgery
confectioner
glorified
drake
misfit
regressive
acrimonious
orthopedic
sinuous
trove
putty
unsung
revile
pearly
disquiet
paternalistic
overstep
bulging
doggedly
domed
haughty
bigot
synopsis
libido
equivocal
nightmarish
pewter
reload
corrode
trinket
the spring semester
dissension
lubricate
irreconcilable
ungrateful
polystyrene
indecisive
willful
prodigal
tactfully
itchy
unofficially
indoctrination
providence
cannibalism
stirrup
hyena
rodeo
setter
morph
milkman
irrelevance
counterfeit
vulgarity
catheter
purportedly
aerodynamic
fistful
irrepressible
corkscrew
carat
cert
glum
collie
octagonal
monochrome
foolhardy
esteemed
quasar
sentinel
gutsy
wildflower
catchy
zigzag
intimation
snapper
overlord
gnome
quill
brotherly
shareholding
unsustainable
attitudinal
hubris
subpoena
sully
shapely
mallet
extrinsic
airstrip
vermin
meditative
undivided
fluidity
demur
cynically
snoop
sheeting
breakaway
joker
avidly
orb
ranching
beholder
wristwatch
degraded
laminated
moonlit
soybean
totalitarianism
aromatherapy
sycamore
mountaintop
foolproof
breakage
toothless
Cambrian
uncritical
laboriously
leaver
takeoff
incriminating
retraining
tedium
uninteresting
monstrosity
helix
reversion
staccato
innovate
tassel
entree
extermination
peacemaker
provisionally
reconsideration
Ramadan
hospitalization
uncaring
inadvertent
primrose
contravention
montage
Yang
prong
vagary
disloyal
repose
projectile
showy
motherboard
captivating
runny
unreadable
demean
hardback
imperious
spatter
dryly
foaming
racy
irresponsibility
duality
unfocused
unaccompanied
lethargic
enmesh
paratrooper
parson
exponentially
sneaky
self-contained
hybridization
wrangle
waterman
basalt
unbeatable
vagrant
chives
bridegroom
enjoin
teem
missus
dismember
Zionist
wonderland
assiduously
escapade
Corinthian
cleft
Trident
cloudless
seashore
thoughtless
volition
overblown
welder
inferno
obstetrician
pate
solemnity
parallelism
frozen
impale
mugger
unleaded
panache
Cubism
underfunded
unforgivable
platitude
curtly
machete
rectum
laird
homily
inexhaustible
truism
presumptuous
eulogy
hermitage
irk
unlicensed
fiftieth
schizophrenic
condominium
transgress
sputter
perky
daydream
uptight
middleman
aviator
symbiotic
guesswork
glitzy
opportunist
summation
irregularly
constructively
artifice
dissociation
grueling
commendation
deflection
rudeness
lib
rote
ascot
circumcision
insubstantial
surgically
sicilian
demonstrably
tutelage
asterisk
lifeguard
extort
saintly
floodlight
unrepentant
arty
mutilate
seawater
skunk
anemia
embalm
undifferentiated
perplexed
nab
delirium
waterlogged
butchers
incisive
slag
deconstruction
discordant
expedite
ratepayer
particularity
overheating
anchovy
dada
Claude
somatic
scrappy
topsoil
afflicted
cirrhosis
jealously
woodpecker
disavow
lusty
unsound
darn
bossy
midlife
postmodernism
federalist
adornment
deadpan
condescension
cordon
armada
listless
conflagration
inventiveness
shockingly
perversely
pejorative
shapeless
shamelessly
retinue
diatribe
toiletry
nonlinear
pusher
fluently
talisman
unsigned
disrepute
subcontinent
wherewithal
pillage
supersonic
damnation
pansy
bullock
beefy
renter
froth
undoing
chiffon
thunderbolt
expendable
sameness
modal
endogenous
venomous
disturbingly
gator
thong
southerner
pox
vicarious
incalculable
rooster
humanistic
tracker
auburn
unconsciousness
misdeed
vaulted
numeral
inscribed
equalize
obstinate
congruent
kilt
glib
tracer
scrapbook
cleverness
swig
porpoise
excrement
damning
mossy
gubernatorial
inroads
ferociously
conservatively
breakout
morass
psycho
straightaway
instill
interconnect
prim
appreciably
pickled
unreported
dissonance
ruinous
unsophisticated
pinched
chaste
donut
gondola
resuscitation
sleet
scornful
disorientation
dampness
midget
uninvited
ream
quibble
cremate
cogent
crucible
lethargy
immeasurably
bittersweet
anorak
waveform
priestly
slush
genie
cherokee
perturb
scriptural
mushy
complainant
sunburn
mallard
controllable
swath
Celt
punishable
midterm
imperil
monopolize
grandly
unsupported
heifer
glade
allotted
mangrove
alarmist
stupendous
rancid
otherness
demure
misinterpretation
olympian
scrawny
smallish
keg
eggshell
bespectacled
henchman
powdery
canning
untouchable
passable
roundtable
stitching
selectivity
autistic
circumspect
salsa
unguarded
unwrap
notepad
lifelike
spellbound
pervert
munitions
squall
feverishly
attenuate
puck
socialite
chesterfield
handset
uninitiated
trickster
trite
karaoke
preoccupy
larder
truancy
overburden
driftwood
perverted
meltdown
blinking
nuzzle
sacramental
evacuee
untoward
softening
apolitical
geopolitical
goalie
impressionable
caseload
exigency
snobbery
fractional
sheepish
ungainly
cumin
chainsaw
laterally
banality
hearten
regalia
pall
offing
exponential
inconspicuous
lawlessness
sharpened
aphorism
vane
freshen
dynamo
beholden
fractious
divider
omnipresent
hotelier
fiend
deregulate
stroller
pensive
perishable
dispassionate
infantile
playhouse
bouncy
cellophane
clamour
ostentatious
unsatisfied
thoroughness
slander
ably
barbarism
irritability
chairwoman
unclean
ebullient
provost
abscess
customarily
confederate
indefensible
gore
dehydrate
whitetail
magnum
figurehead
Maya
dimple
girdle
glassware
finery
urbane
anaerobic
reissue
wildfire
princely
nighttime
headhunter
askew
cairn
irreparable
gloomily
uninhibited
couture
shortness
oboe
haystack
telescopic
irrespective
bedspread
deserter
trowel
pallid
infield
hubbub
brocade
shearer
autism
melanoma
unworkable
unabashed
Himalayan
prep
autonomic
plausibly
thermos
hideaway
redolent
lifeblood
straggle
embarrassingly
jurist
debenture
hydroelectric
headband
calais
contentedly
fart
largesse
honk
subservient
incongruity
yea
patrician
burr
predation
amphetamine
nonconformist
groundbreaking
crock
Credo
ingrained
kimono
manifold
overpriced
yeoman
infirm
tabulate
sunglass
underprivileged
indescribable
duplicity
meanness
chalice
capsize
toffee
disqualification
Populism
efficacious
desist
perpetuity
innkeeper
scoot
concave
redouble
deciduous
unattached
blustery
vagueness
morose
deconstruct
devotional
unmanageable
estrangement
citizenry
jest
frighteningly
intoxication
schooner
proclivity
cataclysmic
voodoo
eddy
disquieting
patina
refreshingly
sloth
suffocating
unregistered
confection
exult
magpie
metamorphose
harvester
carcinogen
riff
reactivate
disrepair
infidel
royce
unopposed
sacrosanct
unpalatable
vegetative
sedimentary
Concorde
subjugate
clifton
quilted
pandemonium
acetate
travail
phenotype
leniency
cadaver
attendee
plausibility
gurney
altercation
redefinition
appeasement
gaseous
alias
innards
rapidity
staggered
displease
disoriented
cyclone
mildew
multiracial
confidante
whit
apostolic
flabby
amphitheater
narcissism
Zulu
newsworthy
impersonation
corporatist
sorcerer
beguiling
unsupervised
crisply
outgrowth
rheumatoid
sooty
sledgehammer
lawfully
wrack
uncut
liberator
sari
likable
diction
headboard
deathly
pretender
unassailable
retake
bulletproof
wile
splice
yesteryear
viscosity
unfolding
perforated
decently
nauseous
baffled
odious
westwards
manger
perpetuation
Titanic
ping
prostrate
dumbfound
heretical
diametrically
worldview
megawatt
salvo
loiter
compton
tyrannical
undisciplined
unflattering
insistently
archery
exploitative
roundup
Shakespearean
spook
airlift
cyanide
doubter
drafter
minibus
rubbery
scarecrow
carnal
grizzly
SEN
functionary
maul
foible
fireside
outrageously
seer
stranglehold
neoclassical
indebtedness
eigenvalue
scuff
realign
undocumented
apologist
particulate
Cheddar
yachting
pullout
typeface
personalized
oeuvre
Java
earphone
egregious
scruple
activator
irrigate
imam
mercurial
whopping
monotone
Latvian
throes
Yale
watertight
intransigence
imperfectly
indigo
airlock
ineptitude
longitude
audiotape
truss
plaything
swordfish
malign
weightless
quivering
togetherness
glasnost
dejected
florid
quantifiable
servitude
haggard
muslin
suspenders
chauvinism
aimless
farmyard
positivism
darkroom
drugstore
abomination
padlock
redevelop
authenticate
capitulation
ninja
bluish
disengagement
scoundrel
hick
commandant
distillation
stupor
gluten
actuarial
staunchly
anyplace
deceitful
begrudge
Dutchman
familiarize
unseemly
suave
crosstalk
gentlemanly
draftsman
leaden
sanctify
expiration
cleave
manipulator
snowman
leathery
brusque
nominated
equanimity
cavort
erratically
expensively
showman
winery
suffix
hummingbird
banister
micron
stiletto
avowed
deluxe
hazelnut
deflation
placenta
trailhead
sorcery
pittance
priestess
rigor
Cinderella
smolder
shirk
lop
trickery
rankle
argumentative
floodgate
walleye
salespeople
grail
Volkswagen
tarnished
interlocutor
gallows
policewoman
idealize
outage
soundness
serotonin
caseworker
spongy
swab
upstate
sleeveless
vicissitude
frilly
unfathomable
flavorful
flagstone
confetti
assuredly
racehorse
quantification
acuity
nub
hibernation
acrimony
welter
proctor
axial
trapper
ballplayer
ventricular
multicolored
workhorse
jellyfish
lollipop
stepson
Eskimo
mangle
asthmatic
puree
opportune
copier
prejudicial
unscientific
ravenous
unprofessional
riser
pucker
devilish
clammy
rightness
professed
clang
politicize
carpentry
charmingly
sedimentation
lunacy
intercede
kitsch
jangle
photocopier
mettle
portent
dentistry
lustrous
encyclopaedia
minster
marshy
duckling
ruthlessness
Tennessee
kinase
verdant
trestle
REM
calmness
dualism
shrewdly
unrecognizable
scorched
truncated
anita
retaliatory
spool
chutney
verve
celluloid
digression
progenitor
figment
awed
blurring
cackle
unusable
electrification
Briggs
tensor
homophobia
joyfully
cappuccino
saucy
disaffection
businesswoman
minion
shrift
sandpaper
impassable
jalapeno
Luther
prudently
alto
undamaged
unadorned
schoolchild
Bavarian
scarred
pacemaker
terra
girlish
quotient
cellphone
reintroduction
macaroni
extrapolation
plunk
unbutton
probate
productively
frontage
connote
addressee
sushi
Messianic
waterfowl
shrubbery
proscribe
batten
elitism
stringy
unwary
foreclosure
anarchic
viper
repudiation
azure
changeable
communique
tussle
agitator
hearse
dais
eroded
Amazonian
earthwork
Bermuda
Benedictine
refinance
seaboard
reverberation
harding
cicada
Arizona
achiever
tofu
frankness
backseat
honeysuckle
dictation
episodic
ladle
paintbrush
annotate
unlawfully
starved
protect biodiversity
obligate
distilled
vivacious
philistine
deface
rapprochement
eventful
scratchy
shrinkage
downwind
coldwater
beluga
inhumane
bathrobe
charmer
nonchalantly
straitjacket
avoidable
studiously
unspoiled
shaving
Cretaceous
individualized
clink
reformulate
riotous
viaduct
atheism
bagel
rota
impresario
savory
vegan
waxy
climactic
detachable
cluck
landfall
exec
demeanour
microelectronics
russet
harpsichord
Mississippi
imaginatively
misstep
dill
changeover
pedophile
secondhand
warlike
comically
hexagonal
northerner
impressionistic
enema
bane
girder
annul
procreation
albatross
recluse
commercialism
convocation
stalker
spatula
narcissistic
christening
reconnect
fittingly
physiologist
storyline
swoon
myopic
mealtime
bon
plenary
greenwood
straggler
geothermal
gazette
mollify
sheathe
zodiac
inarticulate
upside
upside-down
practiced
bowen
regency
hyacinth
personalize
insignificance
undistinguished
bulbous
bawdy
paleontologist
hornet
divinely
sib
paternalism
marcel
omelet
heredity
baste
ventilate
incisor
historiography
uncooperative
unsurprisingly
janitor
depravity
customized
dinar
chronologically
liberalize
possessor
ado
clank
boatman
philosophic
serrated
dramatist
skateboard
permeability
unfashionable
reconstructed
workbench
fawn
footwork
polygraph
apothecary
cherub
degenerative
wend
biennial
Emmy
wildness
petrochemical
antithetical
coo
espresso
verifiable
normalization
generalist
python
knighthood
epoxy
sorrowful
disloyalty
clobber
ritualistic
regretfully
vainly
lullaby
strikeout
timbre
tawdry
condor
prohibitively
presentable
neurologist
winnings
fullback
incantation
southernmost
prance
adverb
thrall
decapitate
overkill
transducer
apace
fete
proportionally
Superman
throughput
recombinant
coed
hinged
nonstop
pas
acrobat
reappraisal
blameless
purgatory
bludgeon
machinist
immovable
strum
lumen
thinness
comptroller
salamander
tormentor
tuber
opulence
ely
femur
gradation
unceremoniously
flammable
authentically
missive
ochre
colossus
inimical
disabling
orleans
unwillingly
unimaginative
upholster
excitable
feebly
monogamous
samurai
roughness
skimp
kipling
abominable
uncommonly
restive
rioter
pimple
portly
invective
aplomb
masonic
gurgle
scythe
imitator
Marseilles
banding
darkening
dregs
mortally
optimistically
personable
hackney
pathetically
castrate
carousel
conscientiously
rarefied
erudite
excrete
interloper
sorority
Strauss
roadshow
grotesquely
melee
dal
feline
gaffe
premiership
bigwig
gleeful
kerb
hologram
illegality
infirmity
aground
halter
transformative
eyepiece
prospector
nodule
ionic
Parmesan
secularism
linguistically
thrashing
isolationist
improbably
ringer
charlatan
unaccountable
counterweight
disgorge
gladiator
jumpy
amphibious
bowman
jibe
ascension
bassist
overheat
environmentalism
revue
overreact
crackling
thrifty
prostaglandin
mantel
emporium
seasonally
lope
be considerate of
johns
serenely
daunt
subliminal
Siamese
shoestring
unearthly
raiser
revaluation
inshore
franchisee
obstetrics
scrounge
chirp
forgetful
stethoscope
racketeering
Chilean
outboard
tongs
blurry
swimming
nativity
constancy
crisscross
loathsome
bluegrass
predetermine
aspen
neoliberal
centennial
goo
petulant
unknowable
diva
demonstrable
pursuant
constitutive
forewarn
coloration
stinking
abbreviate
informality
carnivorous
insightful
repatriate
parentage
Mayfair
slob
hysterectomy
centrifugal
forcible
irresistibly
distiller
profanity
grandad
chrysanthemum
abhorrent
rerun
recessed
soberly
diagnostics
coordinating
biodegradable
leukemia
incinerate
Illinois
flipper
galloping
Georges
perversity
tabletop
hah
bewitch
propound
perforation
pinkish
pithy
ringleader
inoculate
subtraction
mechanistic
abdication
Appalachian
bagpipe
leaded
squelch
hesitancy
sparring
disreputable
wariness
josephine
scion
dovetail
jubilation
vassal
spiteful
gaggle
unbearably
cloakroom
playroom
beseech
gargoyle
wham
Maynard
bigoted
Himalaya
rafting
Alexandria
ostensible
malignancy
irrefutable
stalking
smugly
notional
glumly
circuitous
digress
Kentucky
reappearance
suckle
Hoover
unremitting
supine
router
tinnitus
pathogenesis
Carmen
collude
constriction
mimicry
starched
oddball
cottonwood
Flynn
Humber
indomitable
laconic
cusp
plinth
detonator
byway
respirator
disdainful
misadventure
elegy
unreality
dither
lentils
telltale
responder
upgraded
culpable
steppe
luster
SOS
Ohio
fitful
demonize
fluster
brutish
sanctum
oblong
munition
dialog
indecency
newsman
immaculately
starlet
polygon
insured
marshland
handover
traceable
untroubled
sensitively
Bevan
fatalism
naught
inversely
Chevron
tress
patty
ruffled
repossess
divorcee
motility
slyly
detonation
expeditionary
subunit
amicably
titillate
ulterior
unsuited
unhurried
clemency
indefatigable
sufficiency
veneration
astrologer
sheepskin
sunbathe
immunization
wizardry
accumulator
staining
misshapen
bimbo
congruence
throwaway
nightlife
enfield
boggle
Devonshire
disuse
watercress
Goofy
psychoanalyst
readjustment
vehemence
irrationality
doggy
pliable
motherly
gallic
militarism
parka
conflate
Grosvenor
Elliot
fuzz
dumpster
stratified
prow
eyesore
inane
eponymous
transference
griffith
barclay
furor
insofar
analytically
wickedly
dereliction
emboss
tastefully
inalienable
poignantly
desecration
ganglion
fantastically
secede
convergent
dunk
taffeta
daresay
cormorant
unblemished
sportswear
goon
iconic
moralist
turnstile
adjutant
flamingo
Eugene
embittered
fritter
nether
incarnate
ruby
unencumbered
turpentine
Wessex
fiddler
shareware
factional
jackal
deservedly
jowl
longstanding
opus
Labrador
druid
econometric
fatherhood
Versailles
vegas
illegitimacy
taster
admittance
inca
bookmaker
disenfranchise
scanty
unimpeded
Perkins
untrustworthy
hicks
Battersea
workaholic
slop
immemorial
thoroughbred
bio
spotter
Epiphany
conjugal
ripper
toolbox
rabies
denominational
hock
localize
Yates
emblematic
legalistic
restorative
adjuster
Hanover
aberrant
discouragement
Dunkirk
ornamentation
clarion
unperturbed
meridian
colloquial
grist
statuette
Waterhouse
burnish
virginal
impregnable
northerly
perturbation
moray
betterment
stymie
lifter
formaldehyde
chomp
anticipatory
manhole
traipse
sewerage
discernment
checkup
obliging
crowbar
polyurethane
quack
threefold
cleanser
berg
airfare
angina
blotch
naturalism
dawdle
menstruation
asymmetric
obsolescence
overloaded
rapturous
newsreel
zoological
rascal
xenophobia
tonnage
HOMO
vickers
furtively
cuticle
disinterest
ruminate
likeable
bolivian
dote
veggie
sketchbook
discontented
Bertrand
lather
perfusion
trifling
entrap
embezzlement
retrenchment
castration
journeyman
atrophy
abrogate
unloved
irving
throaty
Brendan
courageously
recyclable
unpleasantness
nourishing
insolent
breadcrumb
circulatory
demography
mono
indivisible
jus
Provence
Adelaide
privation
fecal
homologous
moralistic
pow
posthumously
gastritis
Monroe
Huntingdon
icicle
conversant
implantation
preempt
armistice
retro
somersault
receivership
classless
loony
veterinarian
handyman
landform
judiciously
Tunisia
looter
delineation
undignified
arrowhead
refresher
immobility
directorship
Zeppelin
upriver
Israelite
handicraft
Heinz
marauding
debase
inky
magnanimous
unconfirmed
llama
doormat
boardwalk
opiate
horseradish
capillary
sequentially
discoverer
propitious
inductive
portability
streetcar
uncommitted
despot
saber
shelving
billiard
solvency
Ritz
minutely
uncritically
thrower
capacitance
lectern
luxuriant
reverently
induct
ashen
airflow
rephrase
architecturally
kew
barium
latrine
guildhall
bryant
solicitous
wretch
salinity
medial
glitch
Pembroke
brunch
inimitable
epsom
undated
liquidator
verbatim
horoscope
fundraising
racquet
pretzel
chatty
faithfulness
cellulose
unthinking
quietness
footman
Hellenistic
Mayhew
competently
tricycle
impute
cardiologist
pleasantry
thirtieth
johnnie
egalitarianism
herman
rueful
rediscovery
disinfect
serpentine
intermingle
chattering
feudalism
screenwriter
unanswerable
drunkard
disastrously
dispossess
lout
confidentially
barbarous
separatism
marlin
programmable
tenderloin
lumbar
swindle
stabbing
squeamish
anus
mountaineer
cougar
dataset
excision
zany
spoof
needlework
ejection
wetness
matte
ovarian
sync
inhabited
sonia
feedstock
carrion
hypnotize
hideously
Florentine
workbook
inhibitory
packer
commodore
aurora
menacingly
marquess
sterility
scorching
alum
drifter
Lyon
amulet
Kansas
monopolistic
unbreakable
acton
Te
nightstand
stokes
Rotterdam
Rothschild
serenade
manning
jennings
pinstripe
Brooklyn
doer
mannered
machismo
acolyte
tangerine
larynx
easygoing
constitutionality
booby
impetuous
tranquility
avian
kilogram
gratuity
impulsively
guardianship
hilarity
overcharge
illegible
Neptune
contemporaneous
Hatfield
humdrum
clothier
hothouse
hungrily
desultory
creme
jaundiced
UFO
croquet
schoolroom
Edmunds
virtuosity
headgear
quizzical
bluster
judo
hancock
bandy
yon
burrito
nonchalant
theoretician
showpiece
oligarchy
circa
Stanford
dashed
slurp
jerome
poignancy
blogger
marksman
benediction
meteoric
porcupine
Boer
guardsman
dram
suntan
infantryman
laurie
defenseless
eczema
obsess
Tuscan
haddock
agonize
tipsy
pus
starfish
unsuspected
alchemist
derange
emaciated
propagandist
hangout
amateurish
bracing
obligingly
reinterpretation
pomegranate
schoolhouse
Sol
Puerto
loco
unmet
Bahamas
reverent
lopsided
indent
idyll
welt
diluted
elixir
hippo
Holden
godfrey
bibliographic
pretrial
nationalize
Abel
bookkeeping
terracotta
wordless
pastiche
warbler
rabble
desecrate
til
roil
knotty
lustre
iniquity
palatial
instigator
tenable
uncluttered
ditty
thereabouts
headstrong
MD
contrivance
counterinsurgency
oneness
infatuated
gnat
watchword
autumnal
zoology
farcical
sartorial
puritanical
extravagantly
impracticable
nanotechnology
Orion
hooray
Sanderson
sellout
Falkland
pitifully
guerilla
Astrodome
affectation
unscheduled
homey
gynecologist
boa
Cannes
expansionist
chastened
snide
wildcat
trombone
aqueduct
nastiness
doorknob
coachman
temerity
neonatal
hustler
epileptic
lamentable
molding
congeal
cajun
retraction
gout
piglet
contrite
accoutrement
crazily
intransigent
carcinogenic
quark
inordinately
lefty
molasses
CTO
disinclined
cipher
Oslo
wonderment
forbearance
lintel
hookup
orchestration
automaton
Bavaria
propane
treetop
gild
bedraggled
sailboat
insipid
stringer
duffel
resistor
whiten
manhandle
coterie
heathen
hag
southerly
torrid
workroom
orifice
explicate
quintet
kneecap
leaguer
exorcism
Connecticut
beverly
zealander
inoculation
joystick
feckless
javelin
oversimplify
permeable
unshaven
harmlessly
beagle
tor
crustacean
stealthy
Xerox
chauvinist
battlement
outfitter
dahlia
deranged
Cockney
reginald
hovel
duplex
definable
caddy
commiserate
fluoride
cobblestone
Michigan
subterfuge
perfumed
unproven
downcast
separateness
quantitatively
unmitigated
Leningrad
Forsyth
impoverishment
undiminished
eastwood
fourfold
virility
Buenos
admiringly
stork
Sahara
honeycomb
damsel
entreaty
initiator
bugle
punctual
customize
padre
supermodel
memorably
boneless
sterilize
withered
prosthesis
perusal
horticulture
immaturity
virile
esquire
tweezers
workgroup
officialdom
unhurt
letterhead
hoy
Kaiser
Hoffman
marzipan
Simone
fission
culpability
interlock
hackle
bayou
ling
reorder
polemical
groundless
rejuvenation
rattlesnake
upholstered
slippage
Raleigh
granular
pratt
marooned
nigh
poolside
fatherland
triumphal
Beecham
poetics
interpose
flatmate
ammo
Salvadoran
alternation
outsize
smallness
rectitude
ritchie
prosthetic
statuary
opportunism
Tibet
Queensland
pont
coyly
Nicolas
unenviable
bulimia
rhyming
blanc
blasphemous
sinewy
sax
militate
singe
Walden
Czechoslovak
regis
exhaustively
negativity
internationalism
asiatic
peremptory
untried
browsing
stockholder
harangue
Grantham
handrail
galling
Daniels
injurious
emigre
lading
Leonardo
sepia
plankton
quickness
kirby
ensign
colorless
unfailing
omega
aires
Aegean
correctional
curbside
docker
tryout
rotational
everett
cheerfulness
savanna
vagaries
undeserved
neatness
Alzheimer
unaccountably
latency
Roderick
cloying
foreclose
Frankish
gunship
interchangeably
Adolf
Newtonian
barbershop
displeased
pulitzer
enfold
stillborn
halftime
sine
suffocation
ineffectiveness
valiantly
Maltese
narrowness
banishment
undeclared
woodward
fatalistic
cranial
depredation
impure
essayist
escapee
Safeway
crockery
Argentinian
Muir
microbiology
Kiev
fracas
Christchurch
Cain
vagabond
infraction
ratchet
Orlando
redeployment
corral
McGregor
Louisiana
tinny
kathy
worshiper
amiably
sawmill
theorizing
goddamned
twang
medicaid
presiding
connectivity
wrongfully
canola
GERALDINE
jailer
Chechen
inhumanity
southbound
Kendal
gentile
fallible
Gough
interfaith
TB
cohesiveness
contemptible
brainy
dyslexia
disciplinarian
meld
tuscany
yonder
Sanders
FOB
connive
Raphael
refit
omniscient
biro
absolution
Quentin
phyllis
tainted
perplexity
tantalize
frivolity
upwardly
soulful
mace
yam
extrovert
capacious
nepotism
woodworking
parse
Aristotelian
especial
refutation
unpromising
studious
backwardness
lawnmower
guile
remarriage
bannister
internationalist
restorer
pert
fleetingly
invulnerable
offbeat
spiced
appreciatively
insincere
falconer
outfield
nosy
zoologist
citywide
Olivier
Norma
teal
greedily
fitfully
treeless
Tomlinson
lengthwise
pecuniary
bib
Maryland
brownish
Barrie
unstated
Astra
retinal
fjord
shaven
splint
physiologically
Pentecostal
unlisted
beeper
fully furnished
madrigal
Andre
dormer
ACH
bangle
problematical
transact
skillful
stolid
Kodak
Ernie
barking
bonnie
appallingly
lynne
idiocy
Drummond
ulceration
rejoinder
Swatch
ingeniously
loggerhead
oakley
crossbow
aitken
divan
mil
pedantic
cooking
Tennyson
brandon
intercollegiate
rutted
Handel
waning
Danube
instigation
flay
geologic
Webber
tangent
dressmaker
grovel
convivial
cornea
methamphetamine
gazebo
barnacle
nauseating
flax
Epistle
lyn
chimera
stardust
midwinter
generative
stratagem
thrombosis
servile
figuratively
entrails
jacobs
backpacker
descriptor
indelibly
diffraction
disclaim
protectively
outback
Christendom
tactically
vitriolic
daub
homemaker
Fischer
morrow
skyward
recompense
plenum
worrisome
vacuous
inveterate
Unilever
genealogical
Galloway
woodcock
make oneself understood
Congo
histamine
comforter
Blackwell
entryway
unavoidably
unrequited
bungle
Martyn
Llewellyn
intracellular
Lennon
Hodgson
vanquish
Jacuzzi
Crawley
Cairns
oncologist
pygmy
delicatessen
theodore
Saul
Peterson
Burt
unashamedly
stylistically
westerly
outermost
slugger
hangman
transvestite
pedro
dowdy
tidbit
Dresden
nadir
Christmastime
Cynthia
rectification
refractor
Stoic
masterly
Mongol
scrubber
dockside
antennae
toothpick
seabed
Whitehead
canton
Turnbull
appellation
monty
godly
incongruously
doting
Naomi
technocrat
rusher
maliciously
songwriting
egotistical
vexed
Samson
fatherly
garbled
curative
shifty
opal
connective
eucalyptus
ethicist
rudiment
fester
excavator
isolationism
sceptic
lucia
lonesome
shipper
matchbox
suddenness
starship
shamrock
guttural
laceration
Merlin
religiosity
apotheosis
Judas
scrimmage
sled
interracial
algal
larval
blurb
storied
bunting
Goddard
cornstarch
castor
be strictly prohibited
quiche
Aztec
yak
Newfoundland
onshore
Genoa
moulding
brennan
cupcake
dicey
disintegrating
alleviation
Seattle
mater
Welsh
depreciate
rewind
sioux
bedfellow
scraper
stagecoach
digitally
Richter
viewfinder
Antwerp
dispossessed
escarpment
ADA
townsfolk
underwood
Robbins
metalwork
caveman
symbiosis
metaphysics
aborigine
declaim
artfully
symphonic
savannah
heuristic
werner
coda
hunched
heckle
disorganized
coriander
olfactory
solver
jurisdictional
rudolf
burp
Hamish
profligate
lucidity
remover
avenger
Frazer
damask
airframe
Macaulay
unruffled
Josef
wholehearted
claustrophobia
Andersen
puma
adjournment
phoney
Moorish
MacLeod
unheeded
hibernate
otherworldly
stepdaughter
apocryphal
nat
randomness
Hogg
autocracy
firestorm
Jefferson
unadulterated
postmaster
Springfield
scrubbing
unhindered
sobriety
flattered
unacceptably
airless
hither
fireworks
rhinoceros
sphinx
subtext
spectrometer
rowe
shootout
Reeves
transformational
Gillespie
gourd
waif
dow
Denver
peal
uncannily
alacrity
Fenton
paneling
methanol
Formalism
deaden
chromatography
Garcia
moviegoer
microfilm
golly
unrepresentative
demotion
rheumatism
lien
hairdressing
inheritor
disappointingly
ellipse
hr
thumping
dud
Roche
leprosy
overarching
grassroots
calico
thatcherism
gazelle
defrost
Bellamy
Balkans
steelhead
balanced
Sheridan
broadening
Omar
sarcophagus
sacrilege
dakota
mabel
fizz
musk
Adriatic
plucky
unawares
grandkid
mu
millionth
Hun
immobilize
Gallup
upload
incontrovertible
lancet
thereto
Heinrich
anaesthesia
woolen
axiomatic
SHEPPARD
feces
truncate
sire
locomotion
tetanus
gallantry
laurent
conservator
rime
lithograph
McCartney
tithe
derisive
Leighton
soliloquy
Europa
burnished
dynamically
hardening
Duffy
dodger
flatness
longish
wilkins
Nuremberg
hutch
Harrington
manganese
offhand
dispensary
inescapably
Ricardo
sedition
herbaceous
emmanuel
concubine
avuncular
rustling
invidious
eatery
careen
Halliday
dint
instrumentalist
femme
whitney
Waddington
tiara
chortle
Neill
developmentally
foment
etiology
Lynda
newlywed
surreptitious
Isaiah
hairdo
underrate
reflexive
gurgling
ceaselessly
vestment
Nicholls
meteorologist
analgesic
grafting
funerary
presley
mercer
leotard
bleep
disraeli
jumbled
timidly
stacey
earpiece
despotism
Ives
neal
subservience
hubby
cohabitation
rattling
chaucer
plait
disconnection
surrealism
Jesse
iota
chadwick
Ambrose
Calvin
ultrasonic
inadmissible
consummation
seamlessly
homophobic
Zaire
stylus
Lorenzo
optician
hardball
walrus
indefinable
inaccurately
despondency
Minnesota
Erich
enoch
crossfire
harmoniously
conduction
intercity
credulity
aspirant
Sutcliffe
manicure
Bernstein
archibald
unbounded
exogenous
sectoral
wedlock
insinuation
middling
geordie
commercialization
gymnast
warplane
goddam
flippant
banger
politeness
Dodd
freckled
geyser
Canberra
emancipate
lynx
Huxley
Cuthbert
ensnare
Bruges
misogyny
Bassett
sequestration
annotation
revitalization
peerage
lingo
balfour
stratospheric
soulless
stencil
spanner
eyre
lozenge
thousandth
unfilled
hacienda
lackluster
terminator
easterly
preoperative
yeats
behemoth
cutout
deform
nichols
brusquely
agatha
fritz
insemination
mayoral
euphemistically
alphabetically
embossed
proportionality
be presumed innocent
emerson
nonchalance
paparazzi
Glyn
egocentric
hiking
sinker
expiry
lasagna
Marston
Dickson
dysentery
intro
misdirect
raptor
upton
PASCAL
buttercup
specious
mitt
naw
inborn
alabaster
mobster
hillock
bicarbonate
mozzarella
changer
steele
skulk
sheldon
superconducting
hotbed
molestation
wally
longingly
sampson
immanent
norse
garth
newsstand
halogen
antibacterial
knell
undying
escapism
headquarter
bricklayer
unrecorded
vixen
Sumatra
marshmallow
unprovoked
Papua
uncouth
unimpressive
Farnborough
plating
vociferously
Elgar
latte
tam
smelter
routing
gobbler
freebie
typhoon
herbivore
overspend
Saxony
polypropylene
spiny
DANIELLE
turnpike
Utah
Jehovah
creche
erik
yearling
davy
synthesizer
quicksand
materiality
yap
Marwick
banjo
Lawton
tat
filial
interwoven
consoling
tonsil
pickpocket
unquestioning
magisterial
orbiter
Hargreaves
agnostic
dullness
taco
pitchfork
Worthington
albumin
cytoplasmic
eunuch
theatrically
blowout
deign
jester
endearment
Monaco
cupola
thundering
unquestionable
concurrence
Rowntree
fecundity
Pittsburgh
streetwise
frolic
Southall
Santiago
unbalance
depressingly
gripe
Blyth
parietal
candelabra
Tolstoy
sprightly
Broughton
punctuality
marvin
misbehavior
prefect
epicenter
administratively
Minoan
alberto
skein
pita
lemming
Pathfinder
Andrei
creditable
Polynesian
CC
bourne
speedboat
conglomeration
blenheim
AMIS
gus
untainted
demonstrative
brackish
synchronous
siesta
Chalmers
enid
insulator
Mongolia
internecine
heparin
pressurize
deterministic
imbibe
viceroy
councilman
purview
bradbury
vince
islet
bromide
reclusive
gatherer
yum
infinitesimal
Turin
professorship
paulo
beguile
ditto
Hadrian
DALEY
navigable
forfeiture
reconstituted
weirdo
harmonica
conservancy
restatement
ghoulish
groovy
opacity
dyer
irretrievably
unnerving
Reilly
Lonsdale
Freddy
superlative
cymbal
Westland
Cartesian
Pegasus
extraterrestrial
etymology
pariah
Godwin
uncoordinated
germination
Mojave
dissipation
unsurpassed
sunspot
indigent
tristan
abeyance
reworking
hanky
cheesy
hitchcock
unsavory
loyally
derrick
raccoon
uninspiring
monet
Beatty
cervix
ascendant
deutsche
Catalan
impound
untruth
snowshoe
tanner
enforcer
bookie
Gorman
trounce
reptilian
dubiously
Tyrone
Ludwig
epilogue
inasmuch
tuner
logan
tuba
Dagenham
desiccated
dom
absolutist
floss
IDA
backroom
grizzled
workday
Sweeney
Hobbs
Weimar
subcontract
clearinghouse
aftershave
highbrow
Fleetwood
beady
unsmiling
promo
entomologist
seething
bookmark
fashionably
doodle
empathize
preemption
Hoare
methadone
idolatry
Burnley
crosswise
Emir
Cypriot
mayer
denny
tenaciously
fluorescence
Gunn
jeez
pogrom
ineffable
Tripoli
Mitsubishi
monogamy
forensics
geek
chicano
nerd
McMillan
fatuous
birdsong
goldman
sugarcane
Bahrain
protectorate
middleweight
tersely
collarbone
baleful
wold
inequitable
erudition
musing
nobly
ell
Socrates
nematode
clint
dispassionately
quiescent
presumptive
retrograde
intercession
malone
curler
sonny
blandly
picky
consecration
foley
dispatcher
snowboard
Alexis
Disneyland
Sinatra
motorcyclist
peaceable
uninspired
gliding
PA
sundial
cecilia
manatee
McKay
Gemini
republicanism
furlong
Taurus
townhouse
sweatshop
perfectionism
locket
woodstock
Reuters
Leipzig
deductive
Appleby
bountiful
argyle
firewall
Moseley
Hanley
dockyard
booker
conformist
impugn
readability
peony
gertrude
ogre
walpole
diode
checkered
Oman
Fe
UNESCO
cohabit
flaky
beastly
vicariously
hob
Tennant
Burlington
polynomial
irksome
schoolwork
Tchaikovsky
ladylike
twiddle
Friedman
sundown
kebab
Mayan
benzene
mitten
unwisely
painlessly
brassy
Haig
Addison
Cayenne
Aubrey
gasket
hydration
buttery
Linton
flamenco
kipper
follicle
shane
enhancer
ballgame
ambulatory
steamship
Iberian
trotsky
randomize
chattel
pacifism
royalist
Bowles
disburse
BALMORAL
Wharton
Montague
ricochet
flexibly
Clapton
downy
Asda
hulking
unreliability
spousal
chlorophyll
Johann
lateness
benighted
carmaker
paprika
Slavic
sterilization
dowager
Dermot
oversimplification
slav
Aryan
sloop
Haydn
dystrophy
postdoctoral
Sofia
Beattie
cabby
Seaton
Reggie
regan
majestically
beneficent
Pisa
fugue
drawbridge
litmus
biochemist
ironical
pheromone
ignominious
Hansard
Toulouse
cindy
bullion
surfeit
Needham
baptismal
Jonathon
peptic
bowie
bower
submersible
impressionism
corroboration
knapsack
droll
Conran
italic
Southgate
RPM
patrimony
skiff
waylay
devoted
exchanger
eugenics
popper
Wolff
empathetic
Faber
belmont
Clegg
solder
hatchback
irascible
Sergei
politicization
panty
gob
halcyon
motorcade
collier
dietitian
Marlowe
mastectomy
Armitage
amok
angie
comparability
fungicide
falsity
decayed
Smyth
blotter
newscaster
Kaufman
Proust
jeanne
sheik
kiddy
impolite
frosting
Roth
busted
henrietta
reeve
remorseless
absolutism
memorialize
aquaculture
fertilized
Airbus
empiricism
mala
airstrike
elias
solicitation
waite
Tait
kane
gouache
regurgitate
sluice
laxative
Hillsborough
unstuck
injector
humbug
gauche
deafen
pugh
strangulation
apical
chemo
waller
imp
botch
monetarist
obtrusive
vetting
Haiti
filigree
augur
incriminate
phew
turgid
Marley
sleepily
Kaye
conferencing
reusable
Katy
Honduran
flotsam
tungsten
tinkle
flunk
Dickie
snell
recognizably
dismally
Minnie
Skipton
unpleasantly
tito
pestilence
coherently
paralyzed
NANA
Whyte
inlay
pith
straightforwardly
expressionist
haulage
wainwright
programmatic
Maguire
midsection
warder
Latimer
understudy
devastatingly
tufted
susie
moniker
Nintendo
Granville
askance
davenport
rosewood
wallaby
tabernacle
herpes
touche
seamstress
huntsman
tenner
brasserie
Sykes
ghoul
collectivist
Lybrand
Braithwaite
Borneo
pectoral
debunk
downsizing
eliza
Damien
undiluted
fortieth
Algiers
secularist
praxis
hawker
Brezhnev
quorum
robustness
disharmony
newt
Earle
aloofness
shad
pap
biddy
pontoon
interweave
lugubrious
Senegal
Gregorian
conductivity
minaret
louvre
scrunch
loon
copulate
distributive
hemorrhage
Maoist
loam
coolant
enamor
georg
prescient
chloroform
howler
farrell
Unitarian
CAL
foist
omnipotent
expressionism
bender
ISA
ravages
humbling
feisty
mope
retool
Wellcome
Rosenthal
unfeeling
Davison
belfry
reinvigorate
chang
issuance
Arkansas
chaff
mckenna
olden
incitement
livingston
recap
bauble
pathogenic
Crowe
sedation
probity
tambourine
undisguised
Cameroon
infighting
psychopathic
silva
bronchial
tensile
Millar
abscond
Honduras
Nikolai
hoarding
Nevis
transparently
legalization
pharmacology
Rifkind
fixer
Oldfield
meteorology
katharine
larceny
Cochrane
framer
Aden
obstinacy
polka
inhaler
Hendrix
augmentation
olga
colonnade
cheryl
whitish
Annabel
peripatetic
francesca
equine
Montrose
merchandising
concisely
Orpheus
Dixons
Stapleton
kettering
myra
pushover
butch
Beatrix
debauchery
loader
mutt
classicism
garnet
kant
clematis
Botswana
phlegm
corona
gangrene
easement
Zeus
judgmental
Piggott
Agnew
eyeglass
subtype
SE
Antonia
culvert
obtuse
reiteration
plover
stigmatize
foxy
portentous
lilian
imprudent
purplish
Valencia
Brahms
Cripps
Eurasian
uptown
Stevie
whoops
disunity
mavis
plasminogen
Ellesmere
hess
chargeable
earthen
absorbent
authoritatively
verisimilitude
bundesbank
curatorial
ammonium
servo
mistreatment
redoubtable
meth
tinsel
half-hearted
hearted
Stravinsky
McDermott
institutionalization
Aviv
benignly
sequester
leggy
Oedipus
filename
necrosis
capitalization
Colombo
Curran
rater
anthropomorphic
Laos
cedric
holdout
internist
toggle
Federated
Han
insufficiency
brandt
briar
aerodrome
rightist
Hewlett
Mademoiselle
pollination
concierge
phalanx
semiotic
preset
Mannheim
callow
Marlon
technocratic
Stratton
consular
tampon
churlish
gantry
osprey
motorized
hew
sprite
thingy
inattention
Mcgrath
Jardine
Highfield
slather
dandruff
deceleration
hegel
bessie
vanquished
tantalizing
arboretum
slider
McMahon
lough
consecutively
probationary
Keswick
apogee
Hattersley
porto
untangle
remediation
hardcover
cagey
motherland
ontology
hardline
heft
multilingual
grown-up
home-grown
truckload
natal
magenta
alfonso
putrid
clueless
Bengal
disobedient
Orton
harlequin
scurrilous
Waterford
Parkin
Steiner
headroom
vibrancy
anorexic
hunky
sunbeam
pandemic
buttonhole
readout
jitters
seepage
Glaxo
Nicol
sweltering
whaler
iPhone
fledge
soundbite
Keane
contorted
lamely
embezzle
Hanoi
multimillionaire
snorkel
derisively
incontinent
daybreak
uterine
Carrick
Piaget
Leone
stingy
requisition
unobtainable
cortical
libretto
redmond
jorge
aqueous
och
os
glam
Southwell
Kath
rower
thermodynamics
lessee
maudlin
millstone
midi
epidemiologist
anemic
excommunicate
antebellum
Liberia
byrd
truant
groggy
gypsum
prelate
unconstrained
latecomer
pyre
Elena
lute
bogeyman
purified
Parma
grimm
ostentatiously
Glynn
ringside
ROM
RAFFERTY
knitwear
stilted
cleat
favoritism
Hinduism
marten
Dewey
installer
carling
Marseille
pillory
seafront
torturer
sportsmanship
cantaloupe
Hussey
immunology
Portillo
impassively
Sachs
unhook
intergenerational
Melrose
Jurassic
Fawcett
lamina
reverb
misapprehension
extrude
ligand
Khomeini
palliative
sorbet
Dickensian
mucky
mishandle
buzzword
swarthy
Britten
canto
tranquilizer
heretofore
digitize
billie
hissing
Tiananmen
banknote
inquisitor
disarmingly
overrated
praiseworthy
willfully
countrywide
aeronautical
scat
Susanna
screener
Toshiba
Mohamed
repossession
counterattack
prophylactic
hedonistic
jaundice
theta
Sefton
nitrous
naivete
Natasha
trill
karma
sadist
Maxine
Brando
chan
wizened
enumeration
guffaw
addis
impartially
knoll
comatose
dervish
comely
oversize
swill
jihadist
ariel
baguette
palatine
halibut
ludicrously
well preserved
sal
Harwell
impertinent
Dai
sleigh
chanting
ravishing
Wilberforce
delusional
McEnroe
disconcert
Aldridge
baronet
ruddock
McBride
valor
Mali
mullah
endocrine
foretaste
Hawke
sabre
Wolsey
Barthes
sump
sachet
Vicki
Antoinette
Schumacher
Mongolian
Osman
Augusta
EMS
saboteur
detoxification
papaya
rayon
wesleyan
puke
Timor
Whelan
sassy
uncontroversial
shutout
recessionary
dogmatism
Bismarck
rewire
slovenly
ante
myrtle
furtherance
AMES
flan
Grenfell
madras
nervosa
drowsiness
nicole
democratize
multifaceted
doctrinaire
MacArthur
bather
marginalization
trivialize
fallacious
molester
Jarman
explicable
saltwater
Grimes
Jamieson
encumber
taff
incoherence
dinky
Lawrie
ducal
tonality
signor
parquet
ballpoint
torpor
McCann
alfalfa
Hillary
snobbish
mutuality
Slovakia
Rodriguez
hatchery
margery
divination
pelagic
goodly
Pradesh
triviality
Willoughby
sonorous
leafless
Gallacher
localization
selina
kuhn
Othello
telepathic
engraver
cosmo
arrhythmia
fishmonger
rococo
stoutly
pistachio
Stormont
PAC
hijacking
gooey
Mach
airship
Yamaha
Aziz
hobbyist
slicker
pixie
contagion
intermission
geomorphology
Didier
Tivoli
sera
Camilla
overcrowding
nefarious
hydro
cordially
palazzo
annulment
Fairclough
atoll
Carew
curtailment
Sep
boudoir
hurley
Downes
Meryl
ATP
ppm
unraveled
dogwood
inoffensive
Eldorado
rosebud
unprincipled
Montenegro
freeholder
tableware
Ollie
criminologist
conductive
teething
riposte
Linford
theologically
understated
zeta
assiduous
anagram
Abdullah
Epa
floodplain
nonviolence
hobbes
molded
Ewan
emphysema
Teheran
Plummer
Caesarean
spenser
Mitcham
flared
unread
goalpost
BIS
schoolmate
nitric
ere
Devonian
Teutonic
Bertha
Ababa
roadwork
Morland
be allowed to
Chrissie
reallocate
kee
charley
Bohemia
classicist
audibly
Clarissa
perforce
Brutus
penitent
violator
tenths
Coniston
delia
facedown
vibrator
dreamlike
diphtheria
kenton
vacationer
lowell
inflexibility
Nepalese
hemispheric
Shanghai
reactivity
Mubarak
analyzer
Minh
cheerio
EUROTUNNEL
excellently
peeved
Heidi
vaudeville
crematorium
MACKIE
Kumar
paging
hideout
spillover
treatable
craziness
Tristram
Thatcherite
Sparta
MOHAMMAD
broomstick
traumatize
Swinton
legume
interagency
Barth
manhunt
stockmarket
disinfection
Rourke
techno
Betsy
Flaubert
bloodstain
overeat
Ballesteros
Estonian
choosy
cheeseburger
umpteenth
washroom
tremulous
gentility
Sharif
shamble
Mogadishu
plebiscite
lacrosse
unknowing
Isabelle
recliner
liveliness
seaward
angioplasty
Rodrigo
ministration
portend
Goth
Anthea
discus
regatta
Billingham
tabby
filet
Ginny
Lucinda
Fenn
Sherlock
causative
hereabouts
chow
Rabin
pliers
TI
Shia
catharsis
storybook
getty
clapboard
Uzbekistan
Knighton
telex
commode
linseed
Hasan
canter
arbitrariness
plaintively
constabulary
fractionally
compunction
Yeo
Mahoney
Sabah
radiologist
suzie
eurobond
chewy
Matthey
decentralize
lessening
Perot
optimization
Phnom
mush
Penh
peng
flogging
ELISA
softwood
Derrida
coli
penitentiary
rhoda
aborted
silencer
reassign
spillage
arsonist
lizzy
Muscovite
prejudge
Botha
decompression
Milosevic
expropriation
Honecker
athleticism
Lal
Eubank
elongation
Shevardnadze
pragmatically
typesetting
osmosis
springer
immortalize
upswing
chrysalis
scouting
the process of urbanization
mitochondria
fiendish
Birt
tangential
hyperactivity
Mariana
hooliganism
Clowes
revocation
Hauser
wes
kickback
reclaimed
condiment
washable
Gilbey
floodwaters
midge
breastfeed
paperweight
Hezbollah
downtime
Braintree
kruger
spittle
grunge
offensively
desegregation
Lucie
whiplash
hunker
internationalization
galleon
Dostoevsky
whimsy
mitochondrial
jumpsuit
souffle
pseudo
mnemonic
truncheon
Timex
supranational
momma
implode
Ibn
homesickness
constrained
tankard
buttermilk
COBOL
beget
Grammy
Marton
skit
Emilia
machin
altarpiece
Ugandan
undersea
broiler
casualness
recapitulate
SHEFF
skimmer
esplanade
copiously
Likud
pharmacological
borland
unelected
pudgy
trenchant
subcutaneous
unjustifiable
genotype
Clio
facetious
mechanization
agrippa
tripe
Adorno
Rohan
Hinkley
exultant
nguyen
confectionery
Assad
esophagus
Bhutto
foretell
sowing
keypad
scabbard
glitz
smokescreen
parkway
plexus
aeronautics
weatherman
Aung
Adenauer
underage
kinetics
unionized
Verdun
Wolverton
Florian
approbation
invariable
Collor
populated
psych
solstice
Djibouti
Chrissy
bravura
covariance
dumpy
sturgeon
Harker
acquisitive
Dempster
Ellwood
centaur
aargh
malformation
arbor
phytoplankton
feel homesick
gastronomic
regretful
tung
frightfully
dopamine
Newsome
waterworks
falsification
mesquite
kitchenette
germane
jen
Sabrina
Leonie
silvia
Permian
farmstead
werewolf
irradiate
Janata
Sejm
astrophysicist
cress
AR
leasehold
leila
sprain
troubadour
fivefold
hessian
backstreet
pons
critter
ne
preservationist
futurist
telepathy
lo
obsidian
dipper
pointy
cavalcade
toner
bonny
Therese
Maura
convalescent
lockout
Bukharin
ow
silliness
Roh
bevy
Aoun
SCSI
Cissie
harassed
asexual
Luisa
determinate
bedchamber
tapering
Bathsheba
mandolin
resurgent
Chardonnay
disassemble
thereupon
sadism
fabio
archdiocese
exhume
triglyceride
phenomenology
coffeehouse
unclassified
humorously
partitioning
breakneck
Tsu
typewritten
leapfrog
stent
yummy
hedonism
Rolle
nimbly
uneconomic
UI
bop
Vass
heterosexuality
McCready
ADMIN
fagin
limerick
Duvall
ticker
cathartic
Italianate
Shaikh
Nahum
normalcy
malnourished
filibuster
waistline
collectivism
ALIX
invigorate
overpopulation
Dalziel
Zach
disbursement
pollinate
reconstructive
thermonuclear
Frederica
hallucinate
extradite
spoiler
Americanization
insolence
backache
editorship
unemotional
Briant
fraudulently
manna
wiretap
defeatist
DeVore
Yugoslavian
Shai
Satchell
blacktop
Karr
arrogantly
creaky
hairless
Lissa
retell
cropper
linchpin
parlay
sealant
BEL
disorganize
chromosomal
nunnery
unincorporated
unrelieved
addendum
profuse
musicianship
phraseology
jazzy
Schellenberg
unconscionable
replenishment
Jett
electrostatic
divers
buccaneer
Alida
soothingly
unenthusiastic
integrator
peninsular
Zeinab
vasectomy
expropriate
fastening
hanker
linearly
subsiding
bleary
thoracic
Maurin
panoply
mailer
loveless
thyself
yu
luckless
boathouse
decoder
crimean
shipowner
crimp
almanac
concord
ergonomics
italics
masochism
sensitize
trumpeter
seditious
garret
washcloth
ratty
marauder
Gesner
Connon
bondholder
refractory
earthbound
naturalized
blaster
impeachable
midpoint
cathode
unabashedly
speechwriter
flirtatious
asymptomatic
flabbergasted
unashamed
crier
attenuation
promissory
Malay
Hopi
hyphen
doable
acropolis
truthfulness
hosiery
Tunisian
wench
decamp
balaclava
flashpoint
schoolyard
attache
toga
northernmost
retrial
psychosomatic
bacillus
broil
teat
yah
indiscreet
graveside
playfulness
nontoxic
unintelligible
harmonization
cowl
affordability
decoding
masochistic
usurpation
aperitif
dinnertime
livable
headwaters
shoelace
underrepresented
Babylonian
underbelly
hemline
creationism
paganism
laughingly
absorber
dike
miser
agribusiness
rehabilitative
wallflower
valence
nonplussed
emitter
fatwa
junkyard
overzealous
banshee
politic
metastasis
amputee
flowerpot
concessionary
footloose
larch
eyeshadow
digestible
madhouse
systolic
neurosurgeon
rootless
saxophonist
radiology
wellbeing
visage
roper
debonair
whey
reveler
sander
readmit
superhighway
decant
astrological
celeb
stifling
aviary
miscellany
convalescence
romanticize
homicidal
seaport
debrief
spasmodic
cheapness
cant
pueblo
cachet
hitchhike
Yiddish
lessor
apnea
coronet
humus
sagebrush
lactose
underserved
understaffed
notary
skittish
underdevelopment
unenforceable
ovulation
fretful
hemlock
inertial
chit
destitution
Angolan
slinky
imbecile
amelioration
iguana
adder
participative
convulsive
viva
burlap
poncho
counterculture
burgher
colander
infernal
undetermined
fallopian
Pleistocene
splurge
midwifery
idolize
contrition
firecracker
rumple
bely
groupie
fulsome
demystify
grout
miscalculate
rook
cutthroat
snooze
thickening
dyslexic
outflank
diurnal
reducible
existent
non-existent
knave
dowel
lyricism
sweetened
redemptive
demographer
widget
draper
leeward
tarot
primly
Afrikaner
disassociate
mezzanine
smokestack
superconductor
threateningly
iterative
locksmith
armrest
gulag
cornucopia
recant
homogenous
quintessentially
nightshirt
songbird
stoplight
margarita
underling
vaunted
thereon
doleful
billet
voiceless
humanize
underplay
placidly
croft
cognizant
atherosclerosis
presidium
Zimbabwean
gelatin
Swahili
prepaid
telecast
urea
rostrum
renegotiation
leprechaun
hauler
antidepressant
imminence
sunroof
extramarital
pilings
ethylene
mistletoe
dotty
disinformation
pigmentation
signer
lama
titter
inbred
duff
quaver
plantain
plaudit
repeater
lancer
threesome
stodgy
short-sighted
modifier
nervy
quarrelsome
catamaran
underpay
vitiate
avenging
labyrinthine
spud
swampy
moisturizer
perennially
seance
valueless
pinky
arbitrate
vandalize
encamp
cinch
gangplank
helmsman
ageless
immunodeficiency
guzzle
folic
occlusion
cushy
realtor
accusingly
venerate
contraband
cellist
gabled
mica
nib
lubrication
payday
polygamy
partiality
demurely
inductance
palladium
thresh
industrially
adjudge
gooseberry
dredging
stopwatch
fryer
whiz
jetliner
ventilated
meatball
metallurgy
peeler
preferentially
slayer
reshaping
holographic
woodwind
appendicitis
rematch
Jacobite
inexcusable
spiel
allergen
rollover
animator
randomized
robotics
arthropod
juggler
novella
quixotic
alluvial
upmarket
indisputably
codification
logbook
homespun
redistributive
sandbox
androgynous
topology
lexicographer
invariant
churchgoer
superimposed
oedipal
tapered
scorecard
washbasin
ruptured
hater
adopter
brawny
biplane
funder
excommunication
wok
megaphone
indoctrinate
neurology
houseboat
Yin
suss
finicky
esprit
sleuth
prattle
disparagingly
interplanetary
fifths
teaser
tinder
mailman
reappoint
fedora
expunge
exclusionary
operationally
bipartisanship
fingerboard
epsilon
phonology
dacha
apostrophe
salve
constructor
discoloration
mismanage
baldness
Seine
maw
smelting
misleadingly
attentiveness
risotto
typhoid
epidermis
bucolic
hardworking
rejuvenated
uninjured
bumble
enthral
stoneware
actionable
lamppost
conceited
frostbite
anesthesiologist
bobble
lynching
flange
billiards
copycat
Stalinism
nix
unclaimed
resourcefulness
expressway
drumbeat
interferon
outscore
roomful
immunological
hindquarter
photogenic
Titan
outclass
singleton
overcook
inactivate
gruffly
chowder
sprayer
Liberian
uncompetitive
overlying
exon
canvass
enslavement
asynchronous
imitative
fabulously
claus
defray
untypical
tenfold
typographical
litigate
unplug
discotheque
tiered
vending
inapplicable
teenaged
seafarer
matriarch
piranha
receivable
tatty
unassisted
iffy
sniffle
faze
nauseate
winkle
moribund
necktie
mechanized
berserk
ostracize
misinform
pirouette
unobstructed
pomposity
timidity
hydrant
levitate
propellant
naysayer
starchy
anesthetic
hexagon
perspire
mutinous
convalesce
toothed
auger
iconoclastic
jocular
perquisite
retroactive
frisky
doyen
leery
mote
gossamer
marsupial
planetarium
featherweight
demagogue
phlegmatic
overreach
fealty
ogle
lyricist
eke
prototypical
Herculean
neophyte
gravitation
gibbon
bashful
silicate
anytime
stockade
aver
pediatrics
idiomatic
outshine
centurion
sate
reputed
impostor
vacillate
hodgepodge
amethyst
proximate
muggy
supercilious
muffler
hypersensitive
pincers
rancor
coddle
frisk
yachtsman
revelry
amoral
interjection
denouement
rapacious
glandular
cleaver
cantankerous
nihilism
marketeer
byline
spiked
reprise
ornithology
ersatz
cataclysm
oration
satirist
matrimony
phenomenally
interdict
Yankee
despotic
stickler
gangly
lint
toot
trapeze
sleight
acerbic
synoptic
measly
aglow
cabal
raunchy
vaporize
revalue
bluebell
arroyo
wallop
esthetic
every two weeks
diuretic
warble
animus
walkout
bootleg
certitude
meritorious
suture
coven
premeditated
apprise
fetter
reagent
jamb
conjoin
serendipity
myopia
soya
atone
pulverize
cabbie
hypodermic
melodious
facilitation
herder
immunize
commercialize
ragtime
buffoon
proselytize
gavel
coagulation
tai
paean
woeful
pressurized
harpoon
fetid
sanctimonious
isthmus
boogie
detente
insufferable
rotund
fulcrum
bookkeeper
overvalue
infliction
bellows
lackey
cantata
incorrigible
pesky
theocracy
daredevil
rollicking
clampdown
feigned
recessive
gemstone
be filled to capacity
aquamarine
shuck
tempestuous
ardor
appetizing
academician
winnow
firebrand
reedy
unbecoming
elongate
progesterone
pontificate
hoary
arraign
agape
bedlam
decibel
pilfer
Saturn
antihistamine
gyrate
vestigial
stratify
overwork
hovercraft
mutineer
asunder
flaccid
ennui
bellicose
seashell
villainous
ensconce
sedge
laggard
tourniquet
misconceive
wingspan
pitiless
willowy
industrialize
mullet
gusty
reconvene
dalliance
desirous
efface
rambunctious
nonconformity
lampoon
cosset
blithe
ironclad
steeplechase
tardy
saleswoman
economize
Occidental
procrastinate
bitumen
denude
garrulous
inelastic
overpass
histology
embitter
investiture
malcontent
operetta
liquefy
incise
reportage
swiftness
boastful
vitriol
metrical
scud
miscreant
pliant
hackneyed
satirize
tiff
bombastic
ingratiate
providential
ocular
truculent
unflappable
adroit
levity
grooming
sop
millennia
toddle
airmail
suburbanite
matriculate
ennoble
riffle
leaven
hurdler
egoism
kelp
buxom
punctilious
bedeck
Buddha
pugnacious
titular
frugality
equivocation
raspy
oxidize
aubergine
inchoate
autocrat
aorta
inviolable
indolent
imputation
indenture
emaciate
dissemble
matador
obverse
hyper
tamp
solicitude
indemnify
irreverence
depraved
winsome
landlocked
bassoon
Emirate
savant
piquant
provident
encyclopedic
Ottawa
reaper
shaver
mackintosh
denominate
belligerence
coincident
potable
forger
carafe
deactivate
dignify
overland
swelter
hieroglyphic
rhapsody
maven
deportment
impoverish
transcontinental
minuet
videocassette
ostracism
gyration
seamy
fossilized
miserly
avarice
circumcise
laminate
sacrilegious
enlightening
effeminate
protean
crochet
blighted
defame
interlace
kudos
ribald
excoriate
spineless
rhinestone
dirge
caprice
sumo
prevaricate
miasma
mechanize
miniskirt
chauvinistic
potash
vintner
prissy
crestfallen
evanescent
acclimate
ingratiating
conclave
gridiron
moldy
scupper
rakish
disheveled
spanking
overtax
ignoble
voluble
amity
vertex
peerless
igneous
monochromatic
overcome procrastination
tipple
declassify
snicker
avow
deflated
repartee
flighty
lifesaver
doff
lumberjack
albino
bauxite
aerodynamics
swank
mangy
tendentious
mortification
purvey
iconoclast
expeditious
opinionated
fallibility
the Yangtze River
burgeon
disabuse
Semitic
gruel
slavish
undulate
supplicant
linden
parsimony
recombine
effete
denture
drivel
estimable
limber
remiss
umbrage
ticklish
landmass
data encryption
wrangler
bespeak
unbend
coalescence
reincarnate
lactic
insularity
histrionic
crevasse
insouciance
distend
detox
fantasia
hydrate
plunger
transience
Polaroid
hoodwink
percussionist
littoral
guileless
potentate
burlesque
canard
obsequious
Midwest
domesticate
feint
dishonestly
ingenuous
counterclockwise
abridge
bestial
cohere
medicate
handedness
ignominy
diaphanous
seclude
debilitate
abashed
nonentity
catalyze
verbiage
gulch
loquacious
perforate
abstruse
aspersion
condenser
scalding
felicitous
Oxbridge
handball
abrade
satiric
condescend
gander
acme
scarp
reinforced concrete
confederacy
desalination
actuate
enrapture
inextricable
raconteur
tractable
prude
toupee
alliteration
vacillation
gage
potpourri
astringent
ferrous
ostentation
unimpeachable
aesthete
Dubai
usury
vapid
spendthrift
gadfly
literati
tropic
unseasonably
filch
behoove
astral
podcast
unctuous
mien
obfuscate
dally
venal
raving
interpolate
pontifical
nuptial
slobber
obeisance
natty
quintessence
petroglyph
hominid
overwrought
prig
babysit
secessionist
paleontology
bewilder
tardiness
inure
exactitude
gainful
refrigerant
stultify
hieroglyph
splashy
comport
credulous
freelancer
dockland
strangler
civilize
chipmunk
niacin
Thespian
commodious
unenlightened
urbanism
Valium
homeopathy
lyrically
asphyxiate
cherubic
facelift
Mesozoic
Allah
simian
lentil
petulance
menstruate
taxicab
wangle
malfeasance
emasculate
edify
lode
the younger generation
homogenize
sophisticate
gymnastic
flavoring
chicanery
obdurate
eviscerate
quaff
lacerate
apoplectic
hippopotamus
stowaway
lockdown
querulous
gardenia
apropos
fused
raj
quart
gristle
geomagnetic
prescience
upbraid
spunk
carouse
comedienne
penury
ablution
cornet
hurrah
alms
dilatory
congratulation
deprecate
logjam
gab
canker
fireproof
lasso
profiteer
disorient
dispensable
agog
phonetics
prudish
slipshod
fruitlessly
pinkie
byword
fop
polyglot
connivance
expiry date
be excluded from
protuberance
tarry
bilious
hidebound
boardinghouse
distill
poseur
peevish
gerontology
clairvoyant
remunerate
offstage
retrench
gratis
smarmy
pinion
disembody
plagiarize
earplug
armory
chasten
duplicitous
dormancy
cytology
bombast
gainsay
lackadaisical
fulminate
labored
egress
monocle
valedictory
vagrancy
sitar
periscope
ruck
torpid
screed
optometrist
proboscis
ravel
musicologist
malefactor
ebullience
caulk
plebeian
ewer
dross
fissile
deify
quilter
demobilize
mockingbird
pronghorn
huckster
aggravating
perfidy
regimentation
fumigate
coagulate
cryogenic
gnawing
doggerel
underutilized
odorless
tectonics
sunder
oratorio
parabola
necropolis
licentious
argot
interregnum
megalomania
bandleader
odometer
acoustical
wearisome
saccharine
penumbra
turncoat
enfeeble
arboreal
backhanded
elephantine
gutless
hankering
rescission
desperado
be postponed until
urbanite
calumny
coop
aureole
raffish
backslide
outmaneuver
fusillade
vegetate
sixtieth
ethnology
elocution
imponderable
gibe
omnivorous
yaw
camomile
sophistry
herbivorous
vituperative
spangle
lira
effrontery
browbeat
deputize
DAT
epigram
zephyr
loth
colloquium
timorous
mistral
cadge
mordant
proprietorship
yokel
heterodox
Excellency
somnolent
impious
cronyism
arrogate
eightieth
largess
racketeer
remunerative
apostate
videophone
perjure
purloin
spoor
fastness
honorarium
adulterate
avocation
debility
saccharin
vitreous
mawkish
typo
vim
disbar
pedant
imbroglio
insouciant
podiatrist
colloquy
slanderous
puckish
dissonant
hillbilly
clairvoyance
obstreperous
fossilize
snitch
encomium
provincialism
procreate
jingoism
parley
layover
overconfident
alumni
obsolescent
liberality
protract
bilk
drizzly
oligarch
shipshape
lineal
anode
cometary
rustler
dyspeptic
hardliner
alimentary
shiftless
nestling
oilfield
primp
jolting
farrow
rupee
eulogize
vernal
cloudburst
cognizance
joyriding
hotdog
wanderlust
radium
upfront
molt
boor
cloture
ductile
piddling
Ming
enamored
shipload
polygonal
a brainstorming session
gasification
underhanded
meddlesome
expiate
homeostasis
milligram
long-winded
oldie
balky
gusher
malleability
recondite
puerile
succor
killjoy
kilowatt
mendacious
asperity
asinine
obtrude
cold-blooded
eugenic
drub
equivocate
scissor
centigrade
emulsify
birdcage
moiety
bifurcate
seventieth
equable
commingle
grouchy
rarefy
Stygian
scad
Sichuan
MG
barrack
befuddle
peeve
libertine
manners
CT
be taken out of context
rawhide
egotist
choleric
paunchy
computerize
atonal
divestiture
pugilist
chary
curmudgeon
as indicated above
stanch
impolitic
simper
shibboleth
twaddle
be adapted from
comity
be possessed of
gnomic
sopping
poo
mendacity
choreographic
survivability
lionize
hemophilia
Fahrenheit
perspicacious
preeminent
blustering
specter
mucous
dissipated
datum
recantation
forswear
warmonger
overexposure
heliotrope
piebald
fusty
gastronomy
plutocrat
ninetieth
garble
petrify
irremediable
skinflint
stonewall
reprobate
dogfish
limn
nonpayment
ramify
ohm
administrate
handheld
dowse
fosse
ossify
bugaboo
gilding
shipwright
addle
spoilage
proofread
carping
adulteration
discography
exculpate
execrable
amortize
riffraff
ruminant
lubricious
suburbanization
blandishment
solvable
muzzy
gloaming
defoliant
blowhard
antitrust
restiveness
nugatory
Celsius
pusillanimous
urbanize
espy
cringing
carillon
nitpick
numismatic
transfuse
gourmand
gerrymander
trammel
haft
ionosphere
abnegation
braggadocio
abash
ethnic minorities
unsurprising
postdate
suffragist
menthol
zealotry
breezeway
photoelectric
epicurean
CD
outfox
abstinent
grouch
factitious
inadvertence
pasteurize
shopworn
taciturn
misanthrope
rebroadcast
callus
inclement
blackball
sneaker
numerology
arachnid
aqua
bereave
fervid
reportorial
misperceive
fustian
reconnoiter
cauterize
illusive
careerism
crotchety
potboiler
libelous
venturesome
brill
hedonic
deadlocked
lank
faddish
draftsmanship
honesty is the best policy
it is evident that
gestate
sere
go backpacking
touchable
byproduct
lave
stinginess
premeditate
testy
agronomy
diehard
depressant
immolate
ambidextrous
temporize
legerdemain
hornbill
virago
dethrone
otiose
gluttonous
demilitarize
matriarchy
doublespeak
insubordinate
lambaste
inconstancy
palpitate
goodby
estrange
ampere
wizen
brawling
noncommittal
turpitude
exigent
vaporization
fluvial
congruity
bacchanal
aggrandize
lapidary
Lycra
parch
puffery
clannish
voracity
mollycoddle
underbid
rustproof
ferromagnetic
craftspeople
cupidity
motile
Yan
convoke
orthodontics
maladroit
conger
cogitate
non-aligned
Oceania
seismology
be promoted to manager
obloquy
extenuate
rebus
svelte
petrology
epicure
predestine
sated
hallow
complaisant
ambrosial
unstinting
mathematic
cynosure
flagellate
prognosticate
euphony
Mei
numismatist
polyandry
hirsute
satiated
avant-garde
aboveboard
adulate
agglomerate
aggrieve
ain't
antiquate
aren't
backset
bedizen
belabor
beleaguer
bellwether
built-in
can't
cannot
celerity
cloy
concatenate
contemn
corrugate
couldn't
crossbones
cul-de-sac
cumber
deforest
descry
desiccate
didn't
dilapidate
disaffect
discombobulate
discombobulated
dishevel
dissatisfy
doesn't
don't
dulcet
dunno
DVD
earthshaking
empty-handed
engrossment
evenhanded
exhilarate
extricable
fainthearted
felicitate
flagella
forebode
furbish
germicide
goggles
Guilin
hadn't
halfhearted
hands-on
Harbin
hardheaded
hashtag
hasn't
haven't
he'd
he'll
he's
helot
henpecked
here's
home-made
hotpot
Hunan
I'd
I'll
I'm
I've
impend
in-laws
incrustation
indite
inebriate
infatuate
isn't
it'll
it's
jejune
jocose
lachrymose
left-handed
let's
lifesaving
man-made
maraud
mesmerism
midair
midmorning
mores
mulct
multistory
mustn't
narcissist
needn't
niggard
nonesuch
nonhuman
nonprofessional
one's
one-sided
open-ended
outskirt
passerby
peery
philatelist
philately
pilferage
platelike
post-mortem
pugilism
Qingdao
quisling
rentable
renunciate
reorient
right-handed
roister
sangfroid
savings
sci-fi
serrate
she'd
she's
short-lived
shouldn't
sibyl
single-handed
sizzler
slapdash
smartphone
spackle
suspender
telecommuter
that's
there's
they'd
they'll
they're
they've
three-quarters
tightfisted
topsy-turvy
variegate
wasn't
we'd
we'll
we're
we've
weren't
what's
who's
won't
wouldn't
you'd
you'll
you're
you've
customs
go through customs
customs officer
keep one's balance
driver's license
master's thesis
tuition fees
groceries
office hours
update one's resume
no vacancies
academic qualifications
inbox
minutes
take the minutes
travel expenses
fixed assets
assets and liabilities
raise funds
target customers
allocate resources
leadership skills
supervise students
import cars from Germany
impose tariffs on
commodity prices
keep things in perspective
research findings
alter one's plans
compensate workers for injuries
be confronted with
cultivate good habits
distribute leaflets
it emerges that
encounter difficulties
enhance one's ability
exceed expectations
exploit natural resources
exploit workers
extend one's thanks to
fulfil one's duty
as the name implies
impose one's views on others
justify one's decision
the end justifies the means
maintain one's balance
neglect one's duties
it occurs to me that
pursue one's dream
speculate in shares
the local authorities
trade barriers
set boundaries
push the boundaries of
under no circumstances
in certain circumstances
commitment to one's work
electronic components
take the consequences
for decades
three dimensions
carbon emissions
follow the guidelines
have implications for
tax incentives
on one's own initiative
intelligence services
good intentions
at regular intervals
the latest issue
merits and faults
overcome obstacles
equal opportunities
reach one's full potential
potential customers
job prospects
natural resources
human resources
a sequence of events
diverse cultures
daily essentials
identical twins
internal organs
internal affairs
with a few notable exceptions
persistent efforts
subsequent events
vital signs
two years hence
invade someone's privacy
greenhouse gases
burn fossil fuels
be shy with strangers
make friends with
talk to strangers
win someone's trust
morning exercises
hurt someone's feelings
do the chores
do the dishes
French fries
take turns
no littering
email
by email
email address
mooncake
local customs
Chinese characters
play the drums
follow the rules
school rules
as follows
break the rules
review lessons
memorize words
grammar rules
try one's best
change one's mind
grow vegetables
had better
send an email
best wishes
the wonders of the world
make up one's mind
be made of wood
leather shoes
Tian'anmen Square
fallen leaves
sunflower seeds
plant trees
water the plants
four seasons
ten minutes
eleven years old
fifteen minutes
twenty minutes
thirty days
hundreds of
thousands of
millions of
Father's Day
Mother's Day
Children's Day
big eyes
eye exercises
brush your teeth
bird's nest
potato chips
beef noodles
a box of biscuits
a pair of glasses
three meals a day
a bowl of noodles
new words
in other words
schoolbag
pack my schoolbag
play cards
wear glasses
a pair of shoes
sports shoes
a pair of socks
a pair of gloves
many things
white clouds
dry your hands
April Fool's Day
it's time to
years old
do sports
sports day
play games
collect stamps
wash the dishes
can't wait
make friends
let's go
I'm afraid so
all kinds of
what's new
traffic lights
what's wrong
between classes
here you are
how are you
that's all right
these days
in those days
are
there are
dairy products
at all costs
pay taxes
observe the rules
social skills
grow crops
Greek myths
living creatures
compared with
in the 21st century
ancient civilizations
table of contents
sports complex
the United Nations
she'll
where's
how's
B
Ms
next-door
check-in
sandcastle
motorway
yoghurt
pyjamas
jewellery
tyre
Wi-Fi
app
emoji
vlog
livestream
chatbot
Zealand
Pacific
Amy
Ben
Helen
Marie
Nanjing
Hangzhou
Xi'an
Shenzhen
Kunming
Jingdezhen
Yangtze
Tian'anmen
hongbao
zongzi
hanfu
hutong
Bai
Youyou
aeroplane
buffalo
pole
sex
sexual
sexually
western
er
st
Smith
William
Henry
core
Ian
Tony
co
Chris
Anne
Dec
Simon
Joe
Graham
Jane
Lewis
Tim
Nigel
Sam
Neil
Ken
Kong
Hong
Keith
Andy
Dave
Alice
Laura
Bob
Nicholas
Ulster
Oliver
Stuart
Billy
Rachel
Fred
Louis
Bernard
Hugh
Stewart
Clarke
Sussex
Ann
Derek
Emily
Williams
kg
km
cm
hon
big name
big time
fair play
head start
high point
rock bottom
short cut
summer time
up to date
up front
motor car
be able to
be about to
in spite of
go ahead
call off
drop by
end up
fill out
a lot
a bit
first of all
kind of
mid-autumn
sb
sth
flavour
ah
polish
II
Curie
Miller
Jack
Lin
Yue
Qu
Zhou
Lan
Chen
Hao
Tu
Wang
Lei
Qing
Zhang
Zheng
Xiaobao
Liwei
Mo
Longping
Puyi
Lee
Tang
litre
LED
leggings
AD
AM
US
EU
IT
DIY
MBA
NBA
WHO
WTO
UNICEF
FAQ
ASAP
RSVP
USB
GPS
LCD
RAM
PIN
SIM
SMS
URL
PDF
BMI
EQ
HR
CV
VR
MP
MVP
SUV
3D
MP3
MRI
Bluetooth
Covid
SARS
IMF
FIFA
CBD
GMT
ETA
GRE
PPT
KTV
Q&A
BBQ
WC
SAT
IELTS
TOEFL
PS
RIP
LOL
OMG
BTW
FYI
NGO
CCTV
eg
ie
aka
min
sec
oz
ft
ml
Jr
Prof
Ave
Rd
Feb
Apr
Jun
Jul
Aug
Oct
Nov
Mon
Tue
Thu
Fri
Xmas
duvet
stapler
paperclip
whiteboard
sharpener
protractor
satchel
popsicle
congee
lychee
durian
cashew
smoothie
milkshake
takeout
bubble tea
stomachache
runny nose
hoodie
waistcoat
nightdress
high heels
koala
dragonfly
ladybird
ladybug
moped
windscreen
seatbelt
postbox
fiancé
deskmate
headteacher
postgraduate
exclamation mark
quotation mark
semicolon
preposition
ping-pong
taekwondo
shuttlecock
trampoline
frisbee
yo-yo
checkers
draughts
hide-and-seek
hopscotch
seesaw
merry-go-round
roller coaster
Ferris wheel
yup
bye-bye
yuck
hurray
bravo
google
selfie
meme
login
username
screenshot
double-click
webpage
homepage
smartwatch
touchscreen
Christmas Eve
zookeeper
babysitter
dime
debit card
Eric
Chloe
Ethan
Charlie
Elsa
Roger
Ron
Macao
Guangzhou
Chengdu
Wuhan
Tianjin
Chongqing
Suzhou
Cantonese
Uranus
Pluto
Milky Way
drumstick
oat
hot-air balloon
ringtone
global warming
antonym
gonna
wanna
gotta
lemme
gimme
bro
sis
later
including
less
others
ground
best
thought
least
feeling
concerned
following
interesting
sales
involved
painting
interested
beginning
understanding
thanks
warning
hearing
drawing
funding
fishing
lower
pleased
broken
shopping
further
lost
related
prepared
accounting
touch base
sign off
reach out
terms and conditions
notice period
maternity leave
business trip
business hours
line manager
purchase order
due date
best regards
meeting room
work from home
performance review
pay rise
ballpark figure
keep me posted
kick-off
heads-up
win-win
rollout
deliverable
payslip
startup
onboarding
coworker
unmute
webinar
e-commerce
roadmap
KPI
ROI`;

export const OFFLINE_WORD_LIST: readonly { wid: number; word: string }[] = WORDS.split('\n').map((word, index) => ({
  wid: index + 1,
  word,
}));
